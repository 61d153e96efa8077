// What a failed action can cost: a foul, a card, a penalty against the team, an injury.
#pragma once

#include "Match/MatchEngine.h"

namespace MatchPlay {

bool RollFoul(MatchEngine& match, const MomentTypeDef& action);
void ApplyFoul(MatchEngine& match, const MomentTypeDef& action, int minute, bool penalty,
               bool lastMan);
void ResolveInjury(MatchEngine& match, int minute);

}  // namespace MatchPlay
