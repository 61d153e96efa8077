#include "Match/MatchTaskCalibrator.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "Data/BalanceConfig.h"
#include "Match/MatchSimulator.h"

namespace MatchTaskCalibrator {

constexpr float kSlack = 0.0001f;

static MatchSetup Trial(const MatchSetup& setup, int index) {
    MatchSetup trial = setup;
    trial.tasks.reset();
    trial.taskCoach.reset();
    trial.seed = static_cast<int32_t>(static_cast<uint32_t>(index + 1) * 7919u +
                                      31u * static_cast<uint32_t>(setup.seed));
    return trial;
}

static Random ChoicesOf(const MatchSetup& trial) {
    return Random(trial.seed ^ 0x7A5C);
}

static MatchTaskSample Run(const MatchSetup& trial, Random& choices) {
    MatchEngine match(trial, MatchVoice::Silent);
    MatchSimulator::PlayOut(match, ChoicePolicy::Balanced, choices);
    MatchTaskSample sample;
    sample.end = match.TaskSnapshot();
    for (const GoalMark& goal : match.goalMarks)
        if (goal.minute > match.config.halfTimeMinute)
            ++(goal.own ? sample.teamGoalsSecondHalf : sample.opponentGoalsSecondHalf);
    return sample;
}

std::vector<MatchTaskSample> Sample(const MatchSetup& setup, int runs) {
    std::vector<MatchTaskSample> samples;
    for (int i = 0; i < runs; ++i) {
        MatchSetup trial = Trial(setup, i);
        Random choices = ChoicesOf(trial);
        if (setup.decisionMoments < 1 && setup.episodeMean > 0)
            trial.decisionMoments = MatchEpisodes::Roll(
                setup.episodeMean, MatchEpisodes::Share(setup.enterMinute), *setup.config, choices);
        samples.push_back(Run(trial, choices));
    }
    return samples;
}

std::vector<MatchTaskSample> SampleSecondHalf(const MatchSetup& setup, int remainingEpisodes,
                                              float energyNow, int runs) {
    std::vector<MatchTaskSample> samples;
    for (int i = 0; i < runs; ++i) {
        MatchSetup trial = Trial(setup, i);
        trial.energy01 = std::clamp(energyNow, 0.0f, 1.0f);
        trial.decisionMoments = std::max(1, remainingEpisodes);
        trial.extraDecisions = 0;
        trial.enterMinute = setup.config->halfTimeMinute + 1;
        Random choices = ChoicesOf(trial);
        samples.push_back(Run(trial, choices));
    }
    return samples;
}

float Target(MatchTaskTier tier, const BalanceConfig& config) {
    switch (tier) {
        case MatchTaskTier::Medium:
            return config.matchTaskTargetMedium;
        case MatchTaskTier::Hard:
            return config.matchTaskTargetHard;
        default:
            return config.matchTaskTargetEasy;
    }
}

// The whole match: what has happened, and a trial of the rest.
static MatchTaskSnapshot Combined(const MatchTaskSample& sample, const MatchTaskSnapshot* already) {
    MatchTaskSnapshot whole = sample.end;
    if (!already) return whole;
    whole.attackWon += already->attackWon;
    whole.playmakingWon += already->playmakingWon;
    whole.defenseWon += already->defenseWon;
    whole.decisionsWon += already->decisionsWon;
    whole.goals += already->goals;
    whole.assists += already->assists;
    whole.yellowCards += already->yellowCards;
    if (already->sendOff != CardKind::None) whole.sendOff = already->sendOff;
    whole.teamScore = already->teamScore + sample.teamGoalsSecondHalf;
    whole.opponentScore = already->opponentScore + sample.opponentGoalsSecondHalf;
    whole.finished = true;
    whole.exit = MatchExit::Full;
    whole.penaltiesWon = whole.penaltiesLost = false;
    return whole;
}

static float Total(MatchTaskKind kind, const MatchTaskSample& sample,
                   const MatchTaskSnapshot* already, const BalanceConfig& config) {
    if (already && kind == MatchTaskKind::Rating)
        return already->rating + (sample.end.rating - config.ratingStart);
    return MatchTaskSet::Value(kind, Combined(sample, already));
}

static float ShareAtLeast(const std::vector<float>& totals, float bar) {
    const auto reached = std::count_if(totals.begin(), totals.end(),
                                       [&](float total) { return total >= bar - kSlack; });
    return static_cast<float>(reached) / static_cast<float>(totals.size());
}

// A rating or an energy: what the wished share of the trials reaches, on a round figure.
static float MeasuredBar(MatchTaskKind kind, float target, std::vector<float> totals) {
    std::stable_sort(totals.begin(), totals.end());
    const auto count = static_cast<float>(totals.size());
    const int index = static_cast<int>(std::floor((1 - target) * count));
    const float value =
        totals[static_cast<size_t>(std::clamp(index, 0, static_cast<int>(totals.size()) - 1))];
    if (kind == MatchTaskKind::Rating) return std::ceil(value * 10 - kSlack) / 10;
    return std::max(0.05f, std::floor(value * 20 + kSlack) / 20);
}

// The whole number whose share is nearest to the target; the lower one of two as near.
static float CountedBar(float target, const std::vector<float>& totals, float first) {
    constexpr int kMostBars = 12;
    float best = first, nearest = std::numeric_limits<float>::max();
    for (int i = 0; i < kMostBars; ++i) {
        const float bar = first + static_cast<float>(i);
        const float share = ShareAtLeast(totals, bar);
        const float distance = std::abs(share - target);
        if (distance < nearest - kSlack) {
            nearest = distance;
            best = bar;
        }
        if (share <= 0) break;
    }
    return best;
}

Calibration Bar(MatchTaskKind kind, float target, const std::vector<MatchTaskSample>& samples,
                const MatchTaskSnapshot* already, const BalanceConfig& config) {
    Calibration found;
    if (samples.empty()) return found;
    std::vector<float> totals;
    for (const MatchTaskSample& sample : samples)
        totals.push_back(MatchTaskSet::Shown(kind, Total(kind, sample, already, config)));

    if (MatchTaskSet::IsBinary(kind)) {
        found.bar = 1;
        const auto met = std::count_if(samples.begin(), samples.end(), [&](const auto& sample) {
            return MatchTaskSet::Met(kind, 1, Combined(sample, already));
        });
        found.share = static_cast<float>(met) / static_cast<float>(samples.size());
    } else {
        const float reached = already ? std::floor(MatchTaskSet::Value(kind, *already)) : 0;
        found.bar = MatchTaskSet::IsInstant(kind) ? CountedBar(target, totals, reached + 1)
                                                  : MeasuredBar(kind, target, totals);
        found.share = ShareAtLeast(totals, found.bar);
    }
    found.fitting = std::abs(found.share - target) <= config.matchTaskTolerance + kSlack;
    return found;
}

}  // namespace MatchTaskCalibrator
