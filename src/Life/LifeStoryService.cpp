#include "Life/LifeStoryService.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Life/FreeTimeService.h"
#include "Life/LifeChronicle.h"
#include "Life/LifeStoryDirector.h"
#include "Life/MoraleService.h"
#include "Life/RelationsService.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace LifeStoryService {

constexpr int kOfferDays = 42, kChildAge = 5;

// ---- Where it stands ----

// The first two stories are older than the list of all others.
template <class Career>
static auto Find(Career& career, LifeStory story) {
    const auto of = [](auto& state) { return state ? &*state : nullptr; };
    if (story == LifeStory::SharedEvening) return of(career.homeStory);
    if (story == LifeStory::ParentsAlbum) return of(career.parentsStory);
    return FirstOf(career.lifeStoryThreads,
                   [story](const auto& state) { return state.id == static_cast<int>(story); });
}
LifeStoryState* StateOf(CareerState& career, LifeStory story) {
    return Find(career, story);
}
const LifeStoryState* State(const CareerState& career, LifeStory story) {
    return Find(career, story);
}

static LifeStoryState& Ensure(CareerState& career, LifeStory story) {
    if (LifeStoryState* state = StateOf(career, story)) return *state;
    const LifeStoryState fresh{static_cast<int>(story)};
    if (story == LifeStory::SharedEvening) return career.homeStory.emplace(fresh);
    if (story == LifeStory::ParentsAlbum) return career.parentsStory.emplace(fresh);
    return career.lifeStoryThreads.push_back(fresh);
}

std::string PartnerName(const PlayerState& player) {
    const RelationFace* partner = RelationsService::FaceOf(player.relations, RelationRole::Partner);
    return partner ? partner->name : "";
}
std::string Partner(const PlayerState& player) {
    const RelationFace* partner = RelationsService::FaceOf(player.relations, RelationRole::Partner);
    return partner && !partner->name.empty()
               ? partner->name + "|" + std::to_string(partner->sinceSeason)
               : "";
}

// ---- Whether it can go on ----

static RelationsLine LineOf(StoryCircle circle) {
    return circle == StoryCircle::Parents ? RelationsLine::Parents : RelationsLine::Home;
}

static bool SamePartner(const PlayerState& player, const CareerState& career, LifeStory story) {
    const std::string partner = Partner(player);
    const LifeStoryState* state = State(career, story);
    return !partner.empty() && player.relations.stage != RelationsStage::None &&
           (!state || state->step < 1 || state->participant == partner);
}

bool Available(const PlayerState& player, const CareerState& career, LifeStory id) {
    const LifeStoryDef* story = LifeStoryCatalog::Find(id);
    if (!story || (story->IsOfOrigin() && player.originId != story->originId)) return false;
    if (story->circle == StoryCircle::Self) return true;
    if (!RelationsService::Speaks(player.relations, LineOf(story->circle),
                                  GameCalendar::TodayOf(&career)))
        return false;
    if (story->circle == StoryCircle::Partner) return SamePartner(player, career, id);
    const auto& faces = player.relations.faces;
    return story->circle != StoryCircle::Child ||
           std::any_of(faces.begin(), faces.end(), [&](const RelationFace& face) {
               return face.role == RelationRole::Child &&
                      RelationsService::ChildAge(face, career.season) >= kChildAge;
           });
}

std::string BlockReason(const PlayerState& player, const CareerState& career, LifeStory story) {
    if (!Available(player, career, story)) return L::T("Сейчас эта история недоступна");
    const LifeStoryState* state = State(career, story);
    if (state && (state->step >= 2 || state->closed)) return L::T("История завершена");
    const int today = GameCalendar::TodayOf(&career);
    if (career.lifeStoryDirectorReady) {
        if (career.lifeStoryActiveId != static_cast<int>(story))
            return L::T("Сейчас этой истории нет");
        if ((!state || state->step == 0) && (today - career.lifeStoryOfferDay >= kOfferDays ||
                                             !LifeStoryDirector::Fits(player, career, story)))
            return L::T("Обстоятельства уже изменились");
    }
    if (state && today < state->readyDay) return L::T("Продолжение — на следующей неделе");
    return FreeTimeService::Used(career) ? L::T("Свободное время на этой неделе уже занято") : "";
}

// ---- What is told ----

std::string Title(LifeStory id) {
    const LifeStoryDef* story = LifeStoryCatalog::Find(id);
    return L::T(story ? story->title : "История");
}

std::string Body(const PlayerState& player, const CareerState& career, LifeStory id) {
    const LifeStoryDef* story = LifeStoryCatalog::Find(id);
    if (!story) return {};
    const LifeStoryState* state = State(career, id);
    if (state && state->step >= 2) return L::T(state->result);
    const std::string_view told = state && state->step == 1
                                      ? story->continuation[state->branch > 0 ? 1 : 0]
                                      : story->OpeningFor(player.originId);
    return Text::Replace(L::T(told), "{partner}", PartnerName(player));
}

static const char* ChoiceText(const LifeStoryDef& story, int step, int choice) {
    return (step == 0 ? story.first : story.last)[choice > 0 ? 1 : 0];
}
std::string Choice(LifeStory id, int step, int choice) {
    const LifeStoryDef* story = LifeStoryCatalog::Find(id);
    return story ? L::T(ChoiceText(*story, step, choice)) : "";
}

std::string Opens(LifeStory id, int step, int choice) {
    if (step != 1) return {};
    const auto stories = LifeStoryCatalog::All();
    const LifeStoryDef* next = FirstOf(stories, [&](const LifeStoryDef& story) {
        return story.prerequisite == id && story.prerequisiteChoice == choice;
    });
    return next ? L::F("Позже может появиться история «{0}».", Title(next->id)) : "";
}

// ---- What it brings: the first answer brings people closer or gives strength, the other cheers
// ----

static std::string Gain(float room, const char* text, float shown, const char* full) {
    constexpr float kNoticed = 0.005f;
    return room < kNoticed ? std::string(L::T(full)) : L::F(text, shown);
}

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

std::string Effects(const PlayerState& player, LifeStory id, const BalanceConfig& config,
                    int choice) {
    const LifeStoryDef* story = LifeStoryCatalog::Find(id);
    return story ? L::F("{0} · бесплатно · займёт занятие недели",
                        EffectOf(player, *story, config, choice))
                 : "";
}

static void Apply(PlayerState& player, const LifeStoryDef& story, const BalanceConfig& config,
                  int choice, int today) {
    if (choice == 1) {
        MoraleService::Apply(player, config.lifeRestMorale, config);
    } else if (story.circle == StoryCircle::Self) {
        player.energy = std::clamp(player.energy + config.lifeRestEnergy, 0.0f, 1.0f);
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

bool Choose(PlayerState& player, CareerState& career, const BalanceConfig& config, LifeStory id,
            int step, int choice) {
    const LifeStoryState* before = State(career, id);
    if (choice < 0 || choice > 1 || step != (before ? before->step : 0) ||
        !BlockReason(player, career, id).empty())
        return false;
    const LifeStoryDef& story = *LifeStoryCatalog::Find(id);
    const int today = GameCalendar::TodayOf(&career);
    const std::string effect = EffectOf(player, story, config, choice);
    Apply(player, story, config, choice, today);

    LifeStoryState& state = Ensure(career, id);
    const bool first = step == 0;
    if (first) {
        state.branch = choice;
        state.participant = story.circle == StoryCircle::Partner ? Partner(player) : "";
    } else {
        state.finalChoice = choice;
    }
    state.result = first ? ChoiceText(story, step, choice) : story.ending[choice];
    state.step = step + 1;
    state.readyDay = today + 7;

    const std::string told =
        first ? L::F("Твой выбор: «{0}».", L::T(state.result)) : std::string(L::T(state.result));
    FreeTimeService::Spend(career, EveningOf(story.circle),
                           told + " " + L::F("{0} · бесплатно", effect));
    LifeChronicle::Add(
        player,
        {career.season, career.week,
         story.circle == StoryCircle::Self ? LifeRecordKind::Personal : LifeRecordKind::Family, "",
         LifeChronicle::Compose("{0}: {1}", {story.title, state.result}), 0, true});
    if (!first && career.lifeStoryDirectorReady) LifeStoryDirector::Finish(career);
    return true;
}

}  // namespace LifeStoryService
