// When things happen: the slots of a match, drawn before the kick-off and again before extra time.
#pragma once

#include "Match/MatchEngine.h"

namespace MatchPlay {

void BuildTimeline(MatchEngine& match);
void BuildExtraTimeline(MatchEngine& match);
void InsertSlot(MatchEngine& match, MatchEngine::Slot slot);  // after the others of its minute

// Whose chance is next: 1 of the hero's team, -1 of the opponent; 0 when none comes within so many
// minutes. Half of them end without a shot.
int AttackWithin(const MatchEngine& match, int minutes);

// The hero's decisions come one by one: each is drawn when the one before has come, so that they
// are spread over the match however hard he works.
int DecisionCount(const MatchEngine& match);  // that he should have
void AddNextDecision(MatchEngine& match, int after);
void RetimeDecision(MatchEngine& match, MatchIntensity before);  // he works otherwise now

}  // namespace MatchPlay
