// The whistles: half-time, extra time and the end.
#pragma once

#include "Match/MatchEngine.h"

namespace MatchPlay {

void EnterHalfTime(MatchEngine& match);
void EnterExtraTimeHalf(MatchEngine& match);  // the teams change ends
// The end of regular or extra time: the match is over, or a level tie goes on.
void FinalWhistle(MatchEngine& match);
void FinishMatch(MatchEngine& match);
std::string BeforeExtraTime(const MatchEngine& match);  // the score, and what comes now

}  // namespace MatchPlay
