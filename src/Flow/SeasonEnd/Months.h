// The player of the month, and the ceremony of the golden ball.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Honours/MonthlyAwardService.h"
#include "Platform/Date.h"

struct Career;
struct MatchResult;
struct SeasonRecord;
struct WorldSeason;

namespace GameFlow {

// ---- The race of a month ----

// Plays a league round of the world; what it brings counts in the hero's league.
void PlayLeagueRound(Career& career, void (*play)(const WorldSeason&), Date day);
// The hero's own match: before its result is booked, and after it.
std::vector<MonthlyAwardService::Snapshot> BeforeLeagueMatch(Career& career,
                                                             const Fixture& fixture);
void AfterLeagueMatch(Career& career, const std::vector<MonthlyAwardService::Snapshot>& before,
                      const MatchResult& result);
void CloseAwardMonths(Career& career, Date today);
// What the contract pays for each award; empty when it pays nothing.
std::string PayAwardBonus(Career& career, int units);

// ---- The golden ball ----

SeasonRecord* PendingBallonDor(Career& career);  // the season that it is for, or none
void CloseBallonDorCeremony(Career& career);     // he has it in his hands

}  // namespace GameFlow
