#include "AnswerWay.h"

#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Match/MatchSimulator.h"

namespace {

// What a failure costs on average when the referee sees a foul in it.
float RefereesPrice(const MomentTypeDef& action, const BalanceConfig& config) {
    const float card =
        action.straightRedShare * config.ratingRedCardPenalty +
        (1 - action.straightRedShare) * config.yellowCardChance * config.ratingYellowCardPenalty;
    return action.foulChanceOnFail * (config.ratingFoulPenalty + card);
}

// What an action does to the rating on average.
float Worth(const MatchEngine& match, const MomentTypeDef& action, float chance) {
    const BalanceConfig& config = match.config;
    const MatchSetup& setup = match.setup;
    const bool defends = action.category == MomentCategory::Defense;
    return MatchFormula::RatingValue(action, chance, config, setup.position,
                                     setup.AttributeValues()) +
           MatchFormula::ContextRating(action, match.CurrentStance(), config) +
           (defends ? chance * config.defenseSuppressChance * config.ratingSuppressBonus : 0) +
           (1 - chance) * RefereesPrice(action, config);
}

float Worth(const MatchEngine& match, const MomentOption& option) {
    if (!option.moment) return option.chance;
    const MatchSetup& setup = match.setup;
    float next = 0;
    for (const MomentTypeDef* action : option.next) {
        const float chance = MatchFormula::SuccessChance(
            *action, setup.position, setup.AttributeValues(), match.CurrentEnergy(), setup.morale01,
            setup.opponentStrength, match.config);
        next = std::max(next, Worth(match, *action, chance));
    }
    return Worth(match, *option.moment, option.chance) + option.chance * next;
}

}  // namespace

int PickAnswer(const MatchEngine& match, AnswerWay way, Random& random) {
    const std::vector<MomentOption>& options = match.CurrentMoment->options;
    if (way == AnswerWay::HighestChance || way == AnswerWay::ForGoals)
        return MatchSimulator::PickOption(
            *match.CurrentMoment,
            way == AnswerWay::ForGoals ? ChoicePolicy::Balanced : ChoicePolicy::BestChance, random,
            match.setup);
    if (way == AnswerWay::Typical && random.Next(3) == 0)
        return random.Next(static_cast<int>(options.size()));
    const auto less = [&](const MomentOption& one, const MomentOption& other) {
        return Worth(match, one) < Worth(match, other);
    };
    const auto picked = way == AnswerWay::Badly
                            ? std::min_element(options.begin(), options.end(), less)
                            : std::max_element(options.begin(), options.end(), less);
    return static_cast<int>(picked - options.begin());
}
