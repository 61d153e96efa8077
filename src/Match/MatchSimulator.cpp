#include "Match/MatchSimulator.h"

#include <algorithm>

namespace MatchSimulator {

MatchResult Resolve(const MatchSetup& setup, ChoicePolicy policy, Random& random, MatchTempo tempo,
                    MatchIntensity intensity) {
    MatchEngine match(setup, MatchVoice::Silent);
    match.SetTempo(tempo);
    match.SetIntensity(intensity);
    PlayOut(match, policy, random);
    return *std::move(match.Result);
}

// Ends for sure: every pass plays a period to its whistle or answers one of a limited number of
// decisions.
void PlayOut(MatchEngine& match, ChoicePolicy policy, Random& random) {
    while (match.Phase != MatchPhase::Finished) {
        match.Advance();
        if (match.Phase == MatchPhase::AwaitingChoice)
            match.Choose(PickOption(*match.CurrentMoment, policy, random, match.setup));
    }
}

static float Worth(const MatchSetup& setup, const MomentTypeDef& action) {
    return MatchFormula::Payoff(action, *setup.config, setup.position, setup.AttributeValues());
}

float ExpectedGoal(const MomentOption& option, const MatchSetup& setup) {
    if (!option.moment) return 0;
    if (!option.LeadsToNext()) return option.chance * Worth(setup, *option.moment);
    float best = 0;
    for (const MomentTypeDef* next : option.next) {
        if (!next) continue;
        const float chance = MatchFormula::SuccessChance(
            *next, setup.position, setup.AttributeValues(), setup.energy01, setup.morale01,
            setup.opponentStrength, *setup.config);
        best = std::max(best, chance * Worth(setup, *next));
    }
    return option.chance * best;
}

// The first option with the highest value above 0, or -1.
template <class Value>
static int Best(const PendingMoment& moment, Value value) {
    int best = -1;
    float most = 0;
    for (size_t i = 0; i < moment.options.size(); ++i) {
        const float worth = value(moment.options[i]);
        if (worth <= most) continue;
        most = worth;
        best = static_cast<int>(i);
    }
    return best;
}

int PickOption(const PendingMoment& moment, ChoicePolicy policy, Random& random,
               const MatchSetup& setup) {
    const auto chance = [](const MomentOption& option) { return option.chance; };
    int picked = -1;
    if (policy == ChoicePolicy::Random)
        picked = random.Next(static_cast<int>(moment.options.size()));
    if (policy == ChoicePolicy::Balanced)
        picked =
            Best(moment, [&](const MomentOption& option) { return ExpectedGoal(option, setup); });
    if (policy == ChoicePolicy::Aggressive)
        picked = Best(moment, [&](const MomentOption& option) {
            return option.moment && option.moment->isGoalAttempt ? option.chance : 0;
        });
    return std::max(0, picked >= 0 ? picked : Best(moment, chance));
}

}  // namespace MatchSimulator
