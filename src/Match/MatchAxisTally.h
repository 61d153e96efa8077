// The moments that the hero won in a match, by the side of the game and by what the statistics
// count.
#pragma once

#include "Platform/Record.h"

struct MomentTypeDef;

struct MatchAxisTally {
    int attackWon = 0, playmakingWon = 0, defenseWon = 0;
    int tackles = 0, interceptions = 0, duels = 0, blocks = 0;
    RECORD(MatchAxisTally, attackWon, playmakingWon, defenseWon, tackles, interceptions, duels,
           blocks)

    void Count(const MomentTypeDef& moment, bool success);
};
