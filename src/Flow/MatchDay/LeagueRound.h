// A round of the hero's league: what it settles for his club, and what it counts for in the race of
// the month.
#pragma once

#include <vector>

#include "Honours/MonthlyAwardService.h"
#include "Platform/Date.h"

struct Career;
struct MatchResult;
struct WorldSeason;

namespace GameFlow {

// Plays a league round of the world; what it brings counts in the hero's league.
void PlayLeagueRound(Career& career, void (*play)(const WorldSeason&), Date day);
// The hero's own match: before its result is booked, and after it.
std::vector<MonthlyAwardService::Snapshot> BeforeLeagueMatch(Career& career,
                                                             const Fixture& fixture);
void AfterLeagueMatch(Career& career, const std::vector<MonthlyAwardService::Snapshot>& before,
                      const MatchResult& result);

}  // namespace GameFlow
