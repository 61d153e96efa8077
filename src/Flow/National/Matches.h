// Matches of the national team: friendlies, qualifying and the nations league.
#pragma once

#include <string>

struct Career;

namespace GameFlow {

void EnsureNationalPlan(Career& career);
void StartNationalMatch(Career& career);
std::string NationsLeagueCatchUp(Career& career, int day);
bool CanStartNationsLeague(const Career& career, int season);
bool IsNationalWindowNow(const Career& career);

}  // namespace GameFlow
