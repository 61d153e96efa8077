// The card of a perk as the hero should see it: what it adds to the perks that he has.
#include <algorithm>
#include <functional>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Match/MatchSetup.h"
#include "Match/PenaltyService.h"
#include "Match/PerkPreviewService.h"
#include "Match/PerkService.h"
#include "Platform/Lists.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"
#include "Records/Hero.h"

namespace PerkPreviewService {

using Kind = PerkEffectKind;

// What the steps of a card have in common.
struct Question {
    const Reference& hero;
    const PerkDef& perk;
    const PerkEffect& speaks;
    Comparison sets;
    bool owned;

    float Was() const { return Channel(sets.before, speaks); }
    float Will() const { return Channel(sets.after, speaks); }
    bool Defends() const { return speaks.category == MomentCategory::Defense; }
    bool Covers(const MomentTypeDef& moment) const {
        return moment.FitsPosition(hero.position->id) && perk.AppliesTo(&moment);
    }
    // The actions of the hero's position that the perk acts on.
    std::vector<std::reference_wrapper<const MomentTypeDef>> Moments() const {
        std::vector<std::reference_wrapper<const MomentTypeDef>> covered;
        for (const MomentTypeDef& moment : hero.moments)
            if (Covers(moment)) covered.push_back(moment);
        return covered;
    }
};

static bool Differs(const MatchPerkEffects& before, const MatchPerkEffects& after,
                    const PerkEffect& effect) {
    return Channel(after, effect) - Channel(before, effect) > 0.00001f;
}

static bool AddsAnything(const Question& question) {
    const Comparison& sets = question.sets;
    for (PerkEffect effect : question.perk.effects) {
        if (!question.perk.HasActionScope()) {
            if (Differs(sets.before, sets.after, effect)) return true;
            continue;
        }
        for (const MomentTypeDef& moment : question.Moments()) {
            effect.category = moment.category;
            if (Differs(sets.before.ForMoment(moment), sets.after.ForMoment(moment), effect))
                return true;
        }
    }
    return false;
}

static std::string NamesOf(const std::vector<std::string>& names) {
    return Text::Join(names, " · ");
}

// A few of the moments in which a class perk works.
static std::vector<std::string> Examples(const Question& question) {
    constexpr size_t kMost = 3;
    const std::vector<MomentCategory> categories = ClassCategories(question.perk);
    std::vector<std::string> names;
    for (const MomentTypeDef& moment : question.Moments()) {
        if (!question.perk.HasActionScope() && !IsOfClass(moment, categories)) continue;
        const std::string name(L::T(moment.displayName));
        const bool listed = Contains(names, name);
        if (!name.empty() && !listed) names.push_back(name);
        if (names.size() == kMost) break;
    }
    return names;
}

static void CompareClass(Preview& card, const Question& question) {
    const std::vector<std::string> names = Examples(question);
    if (question.perk.HasActionScope()) {
        card.what = L::F("ШАНС СВОЕГО ПРИЁМА");
        card.when = L::F("Приёмы, например: {0}.", NamesOf(names));
        card.details.push_back(
            L::F("Прибавка — только для подходящих приёмов, не для всех моментов матча."));
    } else {
        card.details.push_back(
            L::F("Работает во всех моментах этого вида, и в других приёмах тоже."));
    }
    if (!names.empty()) card.details.push_back(L::F("Примеры моментов: {0}.", NamesOf(names)));
    card.details.push_back(Conditions(question.hero.config));
}

static void CompareChance(Preview& card, const Question& question) {
    const BalanceConfig& config = question.hero.config;
    card.number = Points(MarginalChance(question.hero, question.perk, question.sets));
    if (IsClass(question.perk)) return CompareClass(card, question);
    if (question.speaks.kind == Kind::LateGame) {
        card.when =
            L::F("С {0}-й минуты, когда усталость снижает шанс. У свежего игрока эффекта нет.",
                 config.perkLateGameMinute);
        card.details.push_back(
            L::F("Оценка при энергии {0}% и равном сопернике. Экономию энергии этот навык не даёт.",
                 Percent(LateEnergy(config))));
    } else {
        card.when = L::F(
            "Против более сильного клуба. Полный эффект — при перевесе соперника от {0:0} пунктов.",
            config.perkUnderdogFullGap);
        card.details.push_back(L::F(
            "Против равного или более слабого клуба бонуса нет. Чем меньше разница в силе, тем "
            "меньше прибавка."));
    }
}

// Whether he takes his team's penalties without the perk, too.
static bool TakesPenalties(const PlayerState& player, const Reference& hero) {
    MatchSetup setup;
    setup.attributes = player.attributes;
    setup.penaltySkill = player.penaltySkill;
    setup.captain = hero.captain;
    setup.teamStrength = hero.opponent;  // a typical one is as strong as his team
    return PenaltyTaker::HeroTakes(setup);
}

// He takes all of his team's penalties, and they have chances of their own.
static void ComparePenalties(Preview& card, const PlayerState& player, const Question& question) {
    PenaltyInput kick = {
        .skill = player.penaltySkill,
        .composure = player.attributes[static_cast<size_t>(AttributeType::Composure)],
        .energy01 = ReferenceEnergy};
    float gain = 0;
    for (const PenCorner corner : PenaltyService::Corners) {
        kick.perkBonus = PenaltyPerk::Bonus;
        gain += PenaltyService::ExpectedConversion(corner, kick, {});
        kick.perkBonus = 0;
        gain -= PenaltyService::ExpectedConversion(corner, kick, {});
    }
    card.number = Points(gain / static_cast<float>(PenaltyService::Corners.size()));
    card.when = L::T(question.perk.description);
    card.details.insert(card.details.begin(),
                        std::string(L::T(TakesPenalties(player, question.hero)
                                             ? "Пенальти бьёшь ты и без этого навыка."
                                             : "Без этого навыка пенальти бьёт партнёр.")));
}

static void CompareExtraMoment(Preview& card, const Question& question) {
    const float was = question.Was(), will = question.Will();
    card.number = "+" + std::to_string(RoundToInt(will - was));
    card.when = L::F(
        "Больше моментов в игре. Сколько именно — зависит от минут на поле и темпа, и их число не "
        "бесконечно.");
    if (question.perk.HasActionScope() && !question.Defends()) {
        card.what = L::F("СВОЙ МОМЕНТ");
        card.when = L::F(
            "Дополнительный момент, в котором выбираешь из своих приёмов; шанс успеха обычный.");
        card.details.push_back(
            L::F("Сколько всего будет моментов — зависит от минут на поле и темпа. Если подходящих "
                 "действий нет, момент будет обычным."));
    } else if (question.perk.HasActionScope()) {
        card.what = L::F("МОМЕНТ ПРЕССИНГА");
        card.when = L::F(
            "Дополнительный момент борьбы за мяч. Действие выбираешь сам; шанс успеха обычный.");
        card.details.push_back(L::F(
            "Один из моментов матча станет прессингом. Сколько всего будет моментов — зависит от "
            "минут на поле и темпа. Если подходящих действий нет, момент будет обычным."));
    }
    card.details.push_back(L::F(
        "Навыки добавляют моментов: {0:0} → {1:0}. Это не гарантия гола или удачного действия.",
        was, will));
}

// How much more often a team-mate scores, over the passes that the perk acts on.
static float AssistGainOfActions(const Question& question) {
    const Reference& hero = question.hero;
    float sum = 0, count = 0;
    for (const MomentTypeDef& moment : question.Moments()) {
        if (MatchFormula::Outcome(&moment) != MatchFormula::SuccessOutcome::Assist) continue;
        const float usual =
            hero.assistMultiplier *
            MatchFormula::AssistConversion(moment, hero.position, hero.attributes, hero.config);
        const auto with = [&](const MatchPerkEffects& effects) {
            return std::clamp(usual * (1 + effects.ForMoment(moment).assistConversion), 0.0f, 1.0f);
        };
        sum += with(question.sets.after) - with(question.sets.before);
        ++count;
    }
    return count > 0 ? sum / count : 0;
}

static void CompareAssist(Preview& card, const Question& question) {
    const Reference& hero = question.hero;
    const float usual = std::max(0.01f, hero.assistMultiplier) *
                        MatchFormula::TypicalAssistConversion(hero.moments, hero.position,
                                                              hero.attributes, hero.config);
    const float was = std::clamp((1 + question.Was()) * usual, 0.0f, 1.0f);
    const float will = std::clamp((1 + question.Will()) * usual, 0.0f, 1.0f);
    card.what = L::F("ШАНС ГОЛА ПОСЛЕ ПАСА");
    card.when = L::F(
        "После удачного паса, создающего момент: партнёр чаще завершает атаку голом. Сам пас не "
        "становится точнее.");
    if (question.perk.HasActionScope()) {
        card.number = Points(AssistGainOfActions(question));
        return;
    }
    card.number = Points(will - was);
    card.details.push_back(
        L::F("Пример для твоей позиции и доверия команды: {0}% → {1}%. Результат зависит от "
             "конкретной передачи.",
             Percent(was), Percent(will)));
}

static void CompareEnergyOfActions(Preview& card, const Question& question) {
    float before = 0, after = 0;
    for (const MomentTypeDef& moment : question.Moments()) {
        before += question.sets.before.MomentEnergyCost(moment);
        after += question.sets.after.MomentEnergyCost(moment);
    }
    card.number = "−" + Share(before > 0 ? 1 - after / before : 0);
    card.what = L::F("РАСХОД НА ПРИЁМ");
    card.when =
        question.Defends()
            ? L::F(
                  "Тратишь меньше энергии на свои защитные действия. Обычный бег и другие приёмы "
                  "расходуют силы как прежде.")
            : L::F(
                  "Тратишь меньше энергии на свои приёмы. Обычный бег и другие приёмы расходуют "
                  "силы как прежде.");
    card.details.push_back(L::F(
        "Число — сколько ещё сил сбережёт этот навык на этих действиях. Сколько за весь матч — "
        "зависит от того, какие действия ты выбираешь."));
}

static void CompareSavings(Preview& card, const Question& question) {
    const float was = question.Was(), will = question.Will();
    card.number = "−" + Share((will - was) / std::max(0.0001f, 1 - was));
    card.when = question.speaks.kind == Kind::InjuryGuard
                    ? L::F(
                          "Реже травмируешься в матче. От травм в событиях не спасает и лечение не "
                          "ускоряет.")
                    : L::F("Матч тратит меньше энергии. Уже потраченные силы не вернёт.");
    card.details.push_back(
        L::F("Все навыки вместе: {0}% → {1}%. Крупное число — сколько добавит этот навык.",
             Percent(was), Percent(will)));
}

static void CompareEffect(Preview& card, const Question& question) {
    if (IsClass(question.perk)) return CompareChance(card, question);
    const BalanceConfig& config = question.hero.config;
    switch (question.speaks.kind) {
        case Kind::ExtraMoment:
            return CompareExtraMoment(card, question);
        case Kind::AssistConversion:
            return CompareAssist(card, question);
        case Kind::EnergyGuard:
            return question.perk.HasActionScope() ? CompareEnergyOfActions(card, question)
                                                  : CompareSavings(card, question);
        case Kind::InjuryGuard:
            return CompareSavings(card, question);
        case Kind::ClutchMoment:
        case Kind::CounterPress:
            return FillTrigger(card, question.speaks, config);
        case Kind::Discipline:
        case Kind::ExtraSuppress:
            return FillGuard(card, question.speaks, config);
        default:
            return CompareChance(card, question);
    }
}

static void NameActions(Preview& card, const Question& question) {
    if (!question.perk.HasActionScope()) return;
    std::vector<std::string> names;
    for (const MomentTypeDef& moment : question.Moments())
        names.emplace_back(L::T(moment.displayName));
    if (names.empty()) return;
    card.details.push_back(L::F("Приёмы на твоей позиции: {0}.", NamesOf(names)));
    if (!IsClass(question.perk))
        card.when += " " + L::T("Только в приёмах из списка в подробностях.");
}

// Every perk also counts when the coach picks his team, up to a limit.
static void AddPlaceBonus(Preview& card, const PlayerState& player, const Question& question) {
    const BalanceConfig& config = question.hero.config;
    const auto term = [&](size_t perks) {
        return std::min(config.squadPerkWeight * static_cast<float>(perks), config.squadPerkCap);
    };
    const size_t others = player.unlockedPerkIds.size() - (question.owned ? 1 : 0);
    const float more = term(others + 1) - term(others);
    if (more > 0) card.details.push_back(L::F("И ещё +{0:0.#} в споре за место в составе.", more));
}

Preview DescribeCurrent(const PlayerState& player, const Reference& hero, const PerkDef& perk,
                        std::span<const PerkDef> perkPool) {
    Preview card = Describe(hero, perk);
    const PerkEffect* speaks = HeroEffect(perk);
    if (!speaks || !hero.position) return card;
    const Question question{hero, perk, *speaks, Compare(player, perk, perkPool, hero.config),
                            PerkService::IsUnlocked(player, perk)};
    const bool owned = question.owned;
    card.capped = !AddsAnything(question);
    card.comparison = owned ? L::F("Вклад в твой набор") : L::F("Добавка к твоему набору");
    card.details = {
        owned ? L::F("Сравниваем твои навыки с этим навыком и без него. Итог меньше суммы чисел на "
                     "карточках: эффекты навыков частично совпадают.")
              : L::F("Сравниваем твои навыки сейчас и после покупки — с учётом уже открытых.")};
    CompareEffect(card, question);
    if (perk.id == PenaltyPerk::Id) ComparePenalties(card, player, question);
    NameActions(card, question);
    if (card.capped) {
        card.number = "0";
        card.when = owned
                        ? L::F(
                              "Этот эффект уже покрывают другие открытые навыки: без него "
                              "суммарный бонус останется прежним.")
                        : L::F("Предел этого бонуса уже достигнут. Покупка не усилит его в матче.");
    }
    AddPlaceBonus(card, player, question);
    return card;
}

}  // namespace PerkPreviewService
