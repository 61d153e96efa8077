#include "Match/MatchAxisTally.h"

#include "Data/MomentDef.h"

void MatchAxisTally::Count(const MomentTypeDef& moment, bool success) {
    if (!success) return;
    attackWon += moment.category == MomentCategory::Attack;
    playmakingWon += moment.category == MomentCategory::Playmaking;
    defenseWon += moment.category == MomentCategory::Defense;
    tackles += moment.counts == CountsAs::Tackle;
    interceptions += moment.counts == CountsAs::Interception;
    duels += moment.counts == CountsAs::Duel;
    blocks += moment.counts == CountsAs::Block;
}
