// What both teams do without the hero: their chances.
#pragma once

#include "Match/MatchEngine.h"

namespace MatchPlay {

// A chance of a team, unless the hero's team has sat back or pressed so hard that it changes hands.
void PlayChance(MatchEngine& match, bool own);

}  // namespace MatchPlay
