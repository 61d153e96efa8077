// Where a season's matches fall: the match weeks of league rounds and domestic cups, the winter
// break, and the transfer windows. Every answer depends on the arguments alone.
#pragma once

#include <vector>

#include "Platform/Date.h"
#include "Season/WeekSet.h"

struct CountryDef;
struct CupState;
struct WorldContext;
struct WorldState;
namespace CountryCalendar {
struct Profile;
}

namespace CalendarService {

constexpr int LongLeagueMidweeks = 10;  // the most rounds a league may play in midweeks
constexpr int MaxDoubledWeeks = 3;
constexpr int PlainMonthWeeks = 4;
constexpr int CupRoundGap = 8;

// The weeks that a division's league may use.
struct LeagueSpan {
    int seasonWeeks = 1;
    int lastWeek = 1;     // earlier than seasonWeeks when play-offs follow
    int stageSplit = 0;   // rounds of the first stage of a season in two stages
    bool real = false;    // follows the country's own calendar
    int windowFirst = 0;  // that calendar's winter break
    int windowWeeks = 0;
    std::vector<int> holidays;  // weeks with a holiday midweek round

    LeagueSpan(int seasonWeeks, int lastWeek);
    static LeagueSpan Full(int seasonWeeks) { return {seasonWeeks, seasonWeeks}; }
    LeagueSpan WithProfile(const CountryCalendar::Profile& profile, int season) const;
};

int SeasonWeeks(const WorldState* world, int configuredWeeks);

// ---- League rounds. A round that does not fit on a weekend doubles a week. ----
int DoubledRounds(int rounds, const LeagueSpan& span, int breakWeeks);
std::vector<int> HolidayWeeks(const LeagueSpan& span, int breakWeeks);
std::vector<int> DoubledWeeks(int rounds, const LeagueSpan& span, int breakWeeks,
                              const WeekSet& cupWeeks, bool anyParity);
bool LeaguePlaysMidweek(int rounds, int matchWeek, const LeagueSpan& span, int breakWeeks,
                        const WeekSet& cupWeeks, bool anyParity);
bool LeaguePlaysThisWeek(int rounds, int matchWeek, const LeagueSpan& span, int breakWeeks);

struct RoundWeek {
    int week = 1;
    bool midweek = false;
};
RoundWeek WeekOfRound(int round, int rounds, const LeagueSpan& span, int breakWeeks,
                      const WeekSet& cupWeeks, bool anyParity = false);
// The weeks of all rounds at once.
std::vector<RoundWeek> WeeksOfRounds(int rounds, const LeagueSpan& span, int breakWeeks,
                                     const WeekSet& cupWeeks, bool anyParity = false);

int PlayableIndex(int matchWeek, int breakWeeks, const LeagueSpan& span);
struct StageWeeks {
    int firstBreak = 0, before = 0, after = 0;
    explicit operator bool() const { return firstBreak > 0; }
};
// How a season in two stages sits around the winter break, when both stages fit.
StageWeeks StagesAroundBreak(int rounds, const LeagueSpan& span, int breakWeeks, int weekend);
int AllowedDoubledWeeks(int rounds, const LeagueSpan& span);
int MakeOdd(int week);  // both round down
int MakeEven(int weeks);

// ---- The winter break ----
int BreakWeeksFor(int rounds, const LeagueSpan& span, const CountryDef* country);
int WinterBreakWeeks(int depth);
int AffordableBreak(int rounds, const LeagueSpan& span, int depth);
int WinterBreakFirstWeek(int breakWeeks, const LeagueSpan& span);
int WinterBreakFirstWeek(int breakWeeks, int seasonWeeks);
bool InWinterBreak(int matchWeek, int breakWeeks, const LeagueSpan& span);
bool InWinterBreak(int matchWeek, int breakWeeks, int seasonWeeks);
int FirstWeekOfMonth(int month, int seasonWeeks);

// ---- Cups ----
bool ContinentalPlaysThisWeek(int matchWeek);
int NationalCupRoundWeek(int round, int totalRounds, int seasonWeeks);
int NationalCupRoundWeek(int round, int totalRounds, int seasonWeeks, const WeekSet& blocked);
bool NationalCupPlaysThisWeek(int matchWeek, int seasonWeeks, int round, int totalRounds,
                              const WeekSet& blocked);
int DomesticCupStepWeek(const CupState& cup, int step, int seasonWeeks, const WeekSet& continental,
                        const WorldContext& ctx);
int DomesticCupRoundWeek(const CupState& cup, int round, int seasonWeeks,
                         const WeekSet& continental, const WorldContext& ctx);
int DomesticCupLegWeek(const CupState& cup, int round, int leg, int seasonWeeks,
                       const WeekSet& continental, const WorldContext& ctx);
std::vector<int> DomesticCupWeeks(const CupState* cup, int seasonWeeks, const WeekSet& continental,
                                  const WorldContext& ctx);
bool DomesticCupPlaysThisWeek(const CupState* cup, int matchWeek, int seasonWeeks,
                              const WeekSet& continental, const WorldContext& ctx);

// ---- Transfer windows: 15 June to 1 September and 2 January to 2 February ----
constexpr int SummerWindow = 1, WinterWindow = 2;
// Each has two phases, the second of which is its last week; they are counted through: 3 and 4.
int WindowOfPhase(int phase);

Date SummerStart(int year);
Date SummerEnd(int year);
Date WinterStart(int year);
Date WinterEnd(int year);
bool Within(Date date, Date start, Date end);
bool SummerWindowOpen(Date saturday);
bool WinterWindowOpen(Date saturday);
bool TransferWindowOpen(Date saturday);
bool IsDeadlineWeek(Date saturday);
Date WindowCloses(Date saturday);
bool LoanRequestInTime(Date saturday);
std::vector<Date> WindowSaturdays(Date from, bool summer);
Date WindowLastDayIn(Date saturday);
struct WindowWeeks {
    std::vector<Date> saturdays;
    int kind = WinterWindow;
};
WindowWeeks NextWindowSaturdays(Date today);

}  // namespace CalendarService

// The steps of the day calendar that depend on dates alone.
namespace CalendarSimulation {

int NextDay(int current, int target);
// Whether the day opens or closes a transfer window and was not announced yet.
bool WindowNotice(Date day, int seenDay);

}  // namespace CalendarSimulation
