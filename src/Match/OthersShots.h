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
    bool tellsOfHisPass = false;  // of the hero's, to a team-mate
};
// How often somebody of his side shoots after he has won it. Before their goal always: he has won
// the chance and wants to see it. From far away as rarely as it becomes a goal, so that the shot
// itself gives nothing away.
float ShareOfMateShots(const PendingMoment& asked, const MomentTypeDef& action);
// All that a team-mate's shot can come to, after this answer.
std::vector<OthersShot> MateShotsFrom(const PendingMoment& asked, const MomentOption& option);
// None when he never gets to shoot.
std::optional<OthersShot> MissedMateShot(MatchEngine& match, const PendingMoment& asked,
                                         const MomentOption& option);
OthersShot MissedRivalShot(MatchEngine& match);

}  // namespace MatchPlay
