// The summer of a tournament: its match days in the weeks before a season's first round, Thursdays
// and Sundays while there are groups, then a round every Sunday.
#pragma once

#include <string>
#include <vector>

#include "Platform/Date.h"

struct BalanceConfig;
struct CupState;
struct WorldContext;
class Random;

namespace NationalFinals {

// The summer belongs to the season that follows it. Its match days count from 0.
Date DayDate(int summerSeason, int matchday);
std::vector<int> DaysOfWeek(int season, int offseasonWeeksLeft);
int DaysInWeek(int season, int offseasonWeeksLeft);
// The day of the week's next match; -1 in a week without one.
int DayAt(int season, int offseasonWeeksLeft, int playedThisWeek);

int DaysPlayed(const CupState& cup);
bool Alive(const CupState& cup, const std::string& countryId);
// One match day. NationalAwardService::PlayDay counts besides what its players did in it.
void AdvanceDay(CupState& cup, const WorldContext& ctx, const BalanceConfig& config,
                Random& random);
bool DayDue(const CupState& cup, int summerSeason, int today);  // the next one

}  // namespace NationalFinals
