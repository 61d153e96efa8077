// What a team-mate makes of the chance that the hero gave him, when it is no goal.
#pragma once

#include <optional>

#include "Match/MatchEngine.h"

namespace MatchPlay {

struct MateShot {
    ChanceEnd end;
    const char* line;
};
// None when he never gets to shoot. It changes nothing in the match, so a silent one does without.
std::optional<MateShot> MissedMateShot(MatchEngine& match, const MomentTypeDef& action);

}  // namespace MatchPlay
