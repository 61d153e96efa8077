#include "Match/Moments.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Match/FootRules.h"
#include "Match/Penalties.h"
#include "Match/PenaltyService.h"
#include "Platform/Lists.h"

std::string MomentOption::Title() const {
    if (!label.empty()) return std::string(L::T(label));
    return moment ? std::string(L::T(moment->displayName)) : std::string();
}

namespace MatchPlay {

std::string_view PositionId(const MatchEngine& match) {
    return match.setup.position ? std::string_view(match.setup.position->id) : std::string_view();
}

static float PractisedOf(const MatchEngine& match, const MomentTypeDef& action) {
    return action.KnownAs() == PenaltyTaker::LateKick ? PenaltyTaker::Practised(match.setup) : 0;
}

MomentModifiers ModsFor(const MatchEngine& match, const MomentTypeDef& action, int minute) {
    const BalanceConfig& config = match.config;
    const MatchPerkEffects perks = match.setup.perks.ForMoment(action);
    MomentModifiers mods;
    mods.formPenalty = match.setup.formPenalty;
    mods.energyFloorLift = match.setup.energyFloorLift;
    mods.chanceShare = perks.ShareIn(action.category);
    mods.ceilingBonus = perks.CeilingIn(action.category);
    mods.actionShare = perks.actionShare;
    mods.practised = PractisedOf(match, action);
    const float gap = match.setup.opponentStrength - match.setup.teamStrength;
    if (gap > 0 && config.perkUnderdogFullGap > 0)
        mods.opponentRelief = perks.underdog * std::min(gap / config.perkUnderdogFullGap, 1.0f);
    if (minute >= config.perkLateGameMinute) mods.energyRelief = perks.lateGame;
    return mods;
}

float CeilingOf(const MatchEngine& match, const MomentTypeDef& action, int minute) {
    return MatchFormula::Ceiling(match.config, ModsFor(match, action, minute), action);
}

void SetChance(const MatchEngine& match, MomentOption& option, float chance) {
    option.chance = chance;
    if (!match.silent)
        option.hint = MatchFormula::ReadChance(chance, option.moment->isGoalAttempt).word;
}

static float ChanceOf(const MatchEngine& match, const MomentTypeDef& action, int minute) {
    const MatchSetup& setup = match.setup;
    return MatchFormula::SuccessChance(
        action, setup.position, setup.AttributeValues(), match.CurrentEnergy(), setup.morale01,
        setup.opponentStrength, match.config, ModsFor(match, action, minute));
}

void Rate(const MatchEngine& match, MomentOption& option, int minute) {
    const MomentTypeDef& action = *option.moment;
    SetChance(match, option, ChanceOf(match, action, minute));
    if (match.silent) return;
    option.skill =
        PractisedOf(match, action) > 0
            ? PenaltySkills(match)
            : MatchFormula::SkillHint(action, match.setup.position, match.setup.AttributeValues());
}

MomentOption MakeOption(const MatchEngine& match, const MomentTypeDef& action, int minute) {
    MomentOption option;
    option.moment = &action;
    Rate(match, option, minute);
    return option;
}

std::vector<MomentOption> FirstOptions(const MatchEngine& match,
                                       const std::vector<const MomentTypeDef*>& actions,
                                       int minute) {
    constexpr size_t kMostOptions = 3;
    std::vector<MomentOption> options;
    for (size_t i = 0; i < std::min(kMostOptions, actions.size()); ++i)
        options.push_back(MakeOption(match, *actions[i], minute));
    return options;
}

std::optional<PendingMoment> MomentAmong(MatchEngine& match, std::span<const std::string> momentIds,
                                         int minute) {
    std::vector<const MomentTypeDef*> actions;
    for (const MomentTypeDef& action : match.setup.momentPool) {
        const bool listed = Contains(momentIds, action.id);
        if (listed && !action.sceneOnly && action.FitsPosition(PositionId(match)))
            actions.push_back(&action);
    }
    if (actions.size() < 2) return {};
    match.rng.Shuffle(actions);
    PendingMoment moment;
    moment.minute = minute;
    moment.category = actions[0]->category;
    moment.options = FirstOptions(match, actions, minute);
    return moment;
}

void ApplyFoot(MatchEngine& match, PendingMoment& moment, std::optional<float> inherited) {
    const MatchSetup& setup = match.setup;
    moment.footRoll = inherited ? *inherited : static_cast<float>(match.footRng.NextDouble());
    for (MomentOption& option : moment.options) {
        if (!option.moment || option.moment->footUse == FootUse::None) continue;
        const float share = FootRules::WeakShare(option.moment->footUse, PositionId(match),
                                                 setup.preferredFoot, match.config);
        const bool weak = moment.footRoll < share;
        const float ceiling = CeilingOf(match, *option.moment, moment.minute);
        SetChance(
            match, option,
            FootRules::Adjust(option.chance, ceiling, weak, setup.weakFootStars, match.config));
        if (weak && !match.silent)
            option.footNote = FootRules::Note(setup.preferredFoot, setup.weakFootStars);
    }
}

}  // namespace MatchPlay
