// Where in its season the career stands, and what the week holds for the hero's club. Every answer
// follows from the records.
#pragma once

#include <optional>
#include <vector>

#include "Context/SeasonDate.h"

struct Career;
struct CareerState;
struct CupState;
struct LeagueState;
struct LeagueTimetable;
struct WorldSeason;

namespace GameFlow {

// The world's week, with the news of the hero's club.
WorldSeason WorldRun(Career& career);

// Today, as rules reckon: the Saturday of the season's week, or of the summer's.
Date TodaySaturday(const Career& career);
SeasonDate Today(const Career& career);
Date CalendarDate(Career& career);  // today, as pages show it: the day on which the calendar stands
Date StopDate(Career& career);      // where the calendar stops in this week
int SeasonWeeks(const Career& career);

bool IsOffseason(const Career& career);
bool IsVacation(const Career& career);
int VacationWeeksLeft(const Career& career);
bool IsFifaWeekNow(const Career& career);  // clubs stand still for the national teams
std::optional<Date> LastMatchDate(const Career& career);

// The hero's club
const LeagueTimetable& TimetableOf(const Career& career, const LeagueState& division);
bool PlayerLeagueThisWeek(const Career& career);
bool PlayerLeagueMidweek(const Career& career);

// The midweek: cups, and a round that the league could not fit elsewhere
bool MidweekOpen(const Career& career);
// He plays two games at most; what is beyond them his club plays without him.
constexpr int MostMidweekGames = 2;
int MidweekGamesDone(const CareerState& state);
std::vector<CupState*> PendingCups(Career& career);  // in the order in which they are played

SeasonDate DateOfMatchWeek(const Career& career, int matchWeek);
SeasonDate DateOfRound(const Career& career, const LeagueState& division, int round);

}  // namespace GameFlow
