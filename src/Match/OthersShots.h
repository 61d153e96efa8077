// What others make of what the hero has done, when it is no goal: a team-mate of the chance that he
// gave him, a rival of his mistake before his own goal. It changes nothing in the match.
#pragma once

#include <optional>
#include <vector>

#include "Match/MatchEngine.h"

namespace MatchPlay {

struct OthersShot {
    ChanceEnd end;
    const char* line;
};
// All that a team-mate's shot can come to.
std::vector<OthersShot> MateShotsFrom(const PendingMoment& asked);
// None when he never gets to shoot.
std::optional<OthersShot> MissedMateShot(MatchEngine& match, const PendingMoment& asked,
                                         const MomentTypeDef& action);
OthersShot MissedRivalShot(MatchEngine& match);

}  // namespace MatchPlay
