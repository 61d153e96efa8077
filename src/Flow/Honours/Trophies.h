// What his clubs win while he is with them. Each contract pays for what was won under it.
#pragma once

#include <string>
#include <vector>

#include "Records/Trophies.h"

struct Career;

namespace GameFlow {

// Of this season so far, with whatever club.
std::vector<TrophyWon> TrophiesOfSeason(const Career& career);

// One bonus for all that is new among them; tells of it.
std::string PayTrophyBonus(Career& career, const std::vector<TrophyWon>& won);
// His contract ends or gives way to another: what he has won under it stays his.
std::string SettleTrophies(Career& career);

// A career from before they were kept gets back what it proves. True when there was something.
bool RecallTrophies(Career& career);

}  // namespace GameFlow
