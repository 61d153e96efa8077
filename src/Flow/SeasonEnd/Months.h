// The player of the month, and the ceremony of the golden ball.
#pragma once

#include <string>

#include "Platform/Date.h"

struct Career;
struct LeagueState;

namespace GameFlow {

void SimulateMonthlyLeagueRound(Career& career, LeagueState& division, Date saturday);
std::string CloseAwardMonths(Career& career, Date today);
bool HasPendingBallonDor(const Career& career);

}  // namespace GameFlow
