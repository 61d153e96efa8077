#include "Match/NextMoment.h"

#include <algorithm>
#include <cmath>

#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Match/Choosing.h"
#include "Match/Moments.h"
#include "Match/Scenes.h"

namespace MatchPlay {

namespace {

struct CategoryShares {
    float attack = 0, playmaking = 0, defense = 0;
};

// The position's shares, bent by how the team plays.
CategoryShares SharesNow(const MatchEngine& match) {
    const PositionDef* position = match.setup.position;
    if (!position) return {};
    CategoryShares shares{position->attackShare, position->playmakingShare, position->defenseShare};
    const float shift = match.config.tempoCategoryShift, floor = match.config.tempoOppositeFloor;
    if (match.Tempo == MatchTempo::Attack) {
        shares.defense *= std::max(floor, 1 - shift);
        shares.attack *= 1 + shift;
        shares.playmaking *= 1 + shift * 0.5f;
    } else if (match.Tempo == MatchTempo::Defend) {
        shares.defense *= 1 + shift;
        shares.attack *= std::max(floor, 1 - shift);
        shares.playmaking *= std::max(floor, 1 - shift * 0.5f);
    }
    return shares;
}

MomentCategory RollCategory(MatchEngine& match, int minute) {
    const BalanceConfig& config = match.config;
    const bool closeFinish = minute <= MatchMinutes::FullTime &&
                             minute >= config.situationalFromMinute &&
                             std::abs(match.ScoreDiff()) <= 1;
    if (closeFinish && HasSituationalScene(match, minute) &&
        match.rng.Happens(config.situationalChanceInFinish))
        return MomentCategory::Situational;

    const CategoryShares shares = SharesNow(match);
    const std::pair<MomentCategory, float> categories[] = {
        {MomentCategory::Attack, shares.attack},
        {MomentCategory::Playmaking, shares.playmaking},
        {MomentCategory::Defense, shares.defense}};
    const auto* drawn =
        match.rng.ByWeight(categories, [](const auto& category) { return category.second; });
    return drawn ? drawn->first : MomentCategory::Attack;
}

// Actions of the category; when they leave no choice, others make it up.
std::vector<const MomentTypeDef*> ActionsFor(MatchEngine& match, MomentCategory category) {
    std::vector<const MomentTypeDef*> fitting, others;
    for (const MomentTypeDef& action : match.setup.momentPool) {
        if (action.sceneOnly || action.category == MomentCategory::Situational) continue;
        if (!action.FitsPosition(PositionId(match))) continue;
        (action.category == category ? fitting : others).push_back(&action);
    }
    match.rng.Shuffle(fitting);
    if (fitting.size() < 2) {
        match.rng.Shuffle(others);
        fitting.insert(fitting.end(), others.begin(), others.end());
    }
    return fitting;
}

PendingMoment AnyMoment(MatchEngine& match, int minute) {
    if (std::optional<PendingMoment> extra = ScopedExtraMoment(match, minute))
        return *std::move(extra);
    const MomentCategory category = RollCategory(match, minute);
    if (const SituationDef* scene = PickSituation(match, category, minute))
        return BuildSituationMoment(match, *scene, minute);
    PendingMoment moment;
    moment.minute = minute;
    moment.category = category;
    moment.options = FirstOptions(match, ActionsFor(match, category), minute);
    moment.situation = BuildSituation(match, minute);
    return moment;
}

// ---- Late in a match ----

// Why the hero is called upon; empty when the score has turned since.
std::string ClutchCall(const MatchEngine& match) {
    const std::string& perk = match.setup.perks.clutchName;
    const std::string name = perk.empty() ? match.Line("Лидер") : perk;
    if (match.TieDiff() < 0)
        return match.Line("{0}: команда уступает — возьми игру на себя.", name);
    if (match.IsLevel() && match.setup.captain)
        return match.Line("{0}: ничья в концовке — капитан ведёт команду вперёд.", name);
    return {};
}

PendingMoment ClutchMoment(MatchEngine& match, int minute) {
    PendingMoment moment = AnyMoment(match, minute);
    const std::string call = ClutchCall(match);
    if (!call.empty()) moment.situation = moment.fromScene ? call + " " + moment.situation : call;
    return moment;
}

}  // namespace

PendingMoment NextMoment(MatchEngine& match, const MatchEngine::Slot& slot) {
    if (slot.bonus == MatchEngine::SlotBonus::Clutch) return ClutchMoment(match, slot.minute);
    if (slot.bonus == MatchEngine::SlotBonus::CounterPress)
        if (std::optional<PendingMoment> moment = CounterPressMoment(match, slot.minute))
            return *std::move(moment);
    return AnyMoment(match, slot.minute);
}

}  // namespace MatchPlay
