// Finds out what a match can ask of the hero by playing it many times beforehand.
#pragma once

#include <vector>

#include "Match/MatchTask.h"

struct MatchSetup;

// A trial match as it ended.
struct MatchTaskSample {
    MatchTaskSnapshot end;
    int teamGoalsSecondHalf = 0, opponentGoalsSecondHalf = 0;
};

namespace MatchTaskCalibrator {

std::vector<MatchTaskSample> Sample(const MatchSetup& setup, int runs);
// Second halves of a hero who has so much energy and so many decisions left.
std::vector<MatchTaskSample> SampleSecondHalf(const MatchSetup& setup, int remainingEpisodes,
                                              float energyNow, int runs);

float Target(MatchTaskTier tier, const BalanceConfig& config);  // the wished share of successes

struct Calibration {
    float bar = 0;
    float share = 0;       // of the trials that reach it
    bool fitting = false;  // near enough to the target
};
// At half-time, `already` is where the real match stands and the samples are second halves.
Calibration Bar(MatchTaskKind kind, float target, const std::vector<MatchTaskSample>& samples,
                const MatchTaskSnapshot* already, const BalanceConfig& config);

}  // namespace MatchTaskCalibrator
