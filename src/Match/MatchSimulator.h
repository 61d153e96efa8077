// Plays a match, or the rest of one, without a user.
#pragma once

#include "Match/MatchEngine.h"

enum class ChoicePolicy { BestChance, Random, Aggressive, Balanced };

namespace MatchSimulator {

// Silent: nobody reads the feed of such a match.
MatchResult Resolve(const MatchSetup& setup, ChoicePolicy policy, Random& random, MatchTempo tempo,
                    MatchIntensity intensity);
void PlayOut(MatchEngine& match, ChoicePolicy policy, Random& random);
int PickOption(const PendingMoment& moment, ChoicePolicy policy, Random& random,
               const MatchSetup& setup);
float ExpectedGoal(const MomentOption& option, const MatchSetup& setup);

}  // namespace MatchSimulator
