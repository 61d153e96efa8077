#include "Life/LifeStoryService.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Hero/Closeness.h"
#include "Hero/EnergyService.h"
#include "Hero/MoraleService.h"
#include "Life/FreeEvening.h"
#include "Life/LifeChronicle.h"
#include "Life/LifeStoryDirector.h"
#include "Life/RelationsService.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace LifeStoryService {

std::string BlockReason(const PlayerState& player, const CareerState& career,
                        const LifeStoryDef& story) {
    if (!Available(player, career, story)) return L::T("Сейчас эта история недоступна");
    const LifeStoryState* state = State(career, story.number);
    if (state && (state->step >= story.Parts() || state->closed)) return L::T("История завершена");
    const int today = GameCalendar::TodayOf(&career);
    if (career.lifeStoryDirectorReady) {
        if (career.lifeStoryActiveId != story.number) return L::T("Сейчас этой истории нет");
        if ((!state || state->step == 0) && (today - career.lifeStoryOfferDay >= OfferDays ||
                                             !LifeStoryDirector::Fits(player, career, story)))
            return L::T("Обстоятельства уже изменились");
    }
    if (state && today < state->readyDay) return L::T("Продолжение — на следующей неделе");
    if (const std::string waits = WaitsFor(player, career, story); !waits.empty()) return waits;
    return FreeTimeService::Used(career) ? L::T("Свободное время на этой неделе уже занято") : "";
}

// ---- What is told ----

std::string Body(const PlayerState& player, const CareerState& career, const LifeStoryDef& story) {
    const LifeStoryState* state = State(career, story.number);
    const int step = state ? state->step : 0;
    if (step >= story.Parts()) return L::T(state->result);
    const std::string& told = step > 0
                                  ? story.parts[static_cast<size_t>(step)].TextAfter(state->branch)
                                  : story.OpeningFor(player.originId);
    return Text::Replace(L::T(told), "{partner}", PartnerName(player));
}

std::string Opens(const LifeTales& tales, const LifeStoryDef& story, int step, int choice) {
    if (step != story.Parts() - 1) return {};
    const LifeStoryDef* next = FirstOf(tales.stories, [&](const LifeStoryDef& one) {
        return one.before == &story && one.afterAnswer == choice;
    });
    return next ? L::F("Позже может появиться история «{0}».", L::T(next->title)) : "";
}

// ---- What it brings ----

static std::string Gain(float room, const char* text, float shown, const char* full) {
    constexpr float kNoticed = 0.005f;
    return room < kNoticed ? std::string(L::T(full)) : L::F(text, shown);
}

// The first answer brings people closer or gives strength, the other cheers.
static std::string EffectOf(const PlayerState& player, const LifeStoryDef& story,
                            const BalanceConfig& config, int choice) {
    if (choice == 1) {
        const float morale = std::min(1 - player.morale, config.lifeRestMorale);
        return Gain(morale, "Настрой +{0:P0}", morale, "Настрой уже на максимуме");
    }
    if (story.circle == StoryCircle::Self) {
        const float energy = std::min(1 - player.energy, config.lifeRestEnergy);
        return Gain(energy, "Энергия +{0:P0}", energy, "Энергия уже полная");
    }
    const float line = RelationsService::LineValue(player.relations, LineOf(story.circle));
    const float closer = std::min(1 - line, config.lifeCallCloseness);
    return Gain(closer, "Близость +{0:0.#}", closer * 100, "Близость уже максимальная");
}

std::string Effects(const PlayerState& player, const LifeStoryDef& story,
                    const BalanceConfig& config, int choice) {
    return L::F("{0} · бесплатно · займёт занятие недели", EffectOf(player, story, config, choice));
}

static void Apply(PlayerState& player, const LifeStoryDef& story, const BalanceConfig& config,
                  int choice, int today) {
    if (choice == 1) {
        MoraleService::Apply(player, config.lifeRestMorale, config);
    } else if (story.circle == StoryCircle::Self) {
        EnergyService::Add(player, config.lifeRestEnergy);
    } else {
        const bool home = LineOf(story.circle) == RelationsLine::Home;
        RelationsService::Shift(player.relations, today, home ? 0 : config.lifeCallCloseness,
                                home ? config.lifeCallCloseness : 0);
    }
}

static FreeTimeActivity EveningOf(StoryCircle circle) {
    return circle == StoryCircle::Self      ? FreeTimeActivity::Rest
           : circle == StoryCircle::Parents ? FreeTimeActivity::Parents
                                            : FreeTimeActivity::Home;
}

bool Choose(PlayerState& player, CareerState& career, const BalanceConfig& config,
            const LifeStoryDef& story, int step, int choice) {
    const LifeStoryState* before = State(career, story.number);
    if (choice < 0 || choice > 1 || step != (before ? before->step : 0) ||
        !BlockReason(player, career, story).empty())
        return false;
    const int today = GameCalendar::TodayOf(&career);
    const std::string effect = EffectOf(player, story, config, choice);
    Apply(player, story, config, choice, today);

    LifeStoryState& state = Ensure(career, story.number);
    const size_t answer = static_cast<size_t>(choice);
    const bool last = step == story.Parts() - 1;
    if (step == 0) state.participant = story.circle == StoryCircle::Partner ? Partner(player) : "";
    (last ? state.finalChoice : state.branch) = choice;
    state.result =
        last ? story.endings[answer] : story.parts[static_cast<size_t>(step)].answers[answer];
    state.step = step + 1;
    state.readyDay = today + 7;

    const std::string told =
        last ? std::string(L::T(state.result)) : L::F("Твой выбор: «{0}».", L::T(state.result));
    FreeTimeService::Spend(career, EveningOf(story.circle),
                           told + " " + L::F("{0} · бесплатно", effect));
    LifeChronicle::Add(
        player, LifeChronicle::Now(career),
        story.circle == StoryCircle::Self ? LifeRecordKind::Personal : LifeRecordKind::Family,
        LifeChronicle::Compose("{0}: {1}", {story.title, state.result}));
    if (last && career.lifeStoryDirectorReady) LifeStoryDirector::Finish(career);
    return true;
}

}  // namespace LifeStoryService
