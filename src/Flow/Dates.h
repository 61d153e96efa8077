// Where in its season the career stands, and what the week holds for the hero's club and country.
// Every answer follows from the records.
#pragma once

#include <optional>
#include <string>
#include <string_view>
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

// ---- The match of the week ----
bool CalendarHasMatch(Career& career);
std::optional<Date> CalendarFixtureDate(Career& career);  // its day

// ---- The hero's club ----
const LeagueTimetable& TimetableOf(const Career& career, const LeagueState& division);
bool PlayerLeagueThisWeek(const Career& career);
bool PlayerLeagueMidweek(const Career& career);

SeasonDate DateOfMatchWeek(const Career& career, int matchWeek);
SeasonDate DateOfRound(const Career& career, const LeagueState& division, int round);

// Preseason friendlies
bool FriendlyDueNow(const Career& career);
std::string FriendlyOpponentId(const Career& career);  // empty when none is due

// The midweek: cups, and a round that the league could not fit elsewhere
bool MidweekOpen(const Career& career);
// He plays two games at most; what is beyond them his club plays without him.
constexpr int MostMidweekGames = 2;
int MidweekGamesDone(const CareerState& state);
std::vector<CupState*> PendingCups(Career& career);  // in the order in which they are played
bool LeagueMidweekPending(Career& career);
int MidweekGamesAhead(Career& career);
constexpr std::string_view LeagueMidweekId = "league-midweek";  // among the games that are done

// ---- His country ----
// The day of the national match that waits for him in the summer, or none.
std::optional<Date> SummerNationalDate(const Career& career);
// In the summer after this season, unless his country has missed it.
bool TournamentAhead(const Career& career);

}  // namespace GameFlow
