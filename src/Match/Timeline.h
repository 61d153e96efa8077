// When things happen: the slots of a match, drawn before the kick-off and again before extra time.
#pragma once

#include <utility>
#include <vector>

#include "Match/MatchEngine.h"

namespace MatchPlay {

void BuildTimeline(MatchEngine& match);
void BuildExtraTimeline(MatchEngine& match);
void InsertSlot(MatchEngine& match, MatchEngine::Slot slot);  // after the others of its minute

// How many decisions the hero should have, and how many slots that takes: the harder he works, the
// more of them come.
int DecisionCount(const MatchEngine& match);
int MaxDecisionSlots(const MatchEngine& match);
float DecisionRealizeChance(const MatchEngine& match);

}  // namespace MatchPlay
