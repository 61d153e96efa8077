#include "Season/CalendarService.h"

#include <algorithm>
#include <cstdlib>

#include "Context/GameCalendar.h"
#include "Context/SeasonDate.h"
#include "Data/WorldDef.h"
#include "Platform/Lists.h"
#include "Records/World.h"
#include "Season/CountryCalendar.h"
#include "Season/LeagueService.h"

namespace CalendarService {

LeagueSpan::LeagueSpan(int seasonWeeks, int lastWeek)
    : seasonWeeks(std::max(1, seasonWeeks)), lastWeek(std::clamp(lastWeek, 1, this->seasonWeeks)) {}

LeagueSpan LeagueSpan::WithProfile(const CountryCalendar::Profile& profile, int season) const {
    LeagueSpan span = *this;
    span.real = true;
    if (profile.HasBreak()) {
        // The league still plays on the weekends nearest the break's first and last dates.
        const int before = CountryCalendar::WeekendWeek(season, profile.breakStart);
        const int after = CountryCalendar::WeekendWeek(season, profile.breakEnd);
        span.windowFirst = before + 1;
        span.windowWeeks = std::max(0, after - before - 1);
    }
    span.holidays.clear();
    for (const CountryCalendar::DateSpec& date : profile.holidayMidweeks) {
        const int week = CountryCalendar::Week(season, date);
        if (!Contains(span.holidays, week)) span.holidays.push_back(week);
    }
    return span;
}

int SeasonWeeks(const WorldState* world, int configuredWeeks) {
    int longest = 0;
    if (world)
        for (const LeagueState& division : world->divisions)
            longest = std::max(longest, LeagueService::RoundsPerSeason(division));
    return std::max(configuredWeeks, longest - LongLeagueMidweeks);
}

// ---- League rounds ----

int AllowedDoubledWeeks(int rounds, const LeagueSpan& span) {
    return std::max(MaxDoubledWeeks, rounds - span.lastWeek);
}

int DoubledRounds(int rounds, const LeagueSpan& span, int breakWeeks) {
    const int overflow = std::max(0, rounds + std::max(0, breakWeeks) - span.lastWeek);
    if (!span.real || rounds < 1) return overflow;
    const int holidays = static_cast<int>(HolidayWeeks(span, breakWeeks).size());
    return std::max(overflow, std::min(holidays, AllowedDoubledWeeks(rounds, span)));
}

std::vector<int> HolidayWeeks(const LeagueSpan& span, int breakWeeks) {
    std::vector<int> weeks;
    for (int week : span.holidays)
        if (week > 2 && week < span.lastWeek && !InWinterBreak(week, breakWeeks, span))
            weeks.push_back(week);
    return weeks;
}

int MakeOdd(int week) {
    return week % 2 != 0 ? week : std::max(1, week - 1);
}
int MakeEven(int weeks) {
    return weeks % 2 == 0 ? weeks : std::max(2, weeks - 1);
}

std::vector<int> DoubledWeeks(int rounds, const LeagueSpan& span, int breakWeeks,
                              const WeekSet& cupWeeks, bool anyParity) {
    const int wanted = DoubledRounds(rounds, span, breakWeeks);
    std::vector<int> chosen;
    if (wanted == 0) return chosen;
    const auto full = [&] { return static_cast<int>(chosen.size()) >= wanted; };
    const auto inBreak = [&](int week) { return InWinterBreak(week, breakWeeks, span); };
    const auto isFree = [&](int week) { return !cupWeeks.Has(week) && !inBreak(week); };
    const auto isNearChosen = [&](int week) {
        return std::any_of(chosen.begin(), chosen.end(),
                           [&](int other) { return std::abs(other - week) < 4; });
    };
    const auto take = [&](int from, int step, auto fits) {
        for (int week = from; week >= 3 && !full(); week -= step)
            if (!Contains(chosen, week) && fits(week)) chosen.push_back(week);
    };

    if (span.real)
        for (int week : HolidayWeeks(span, breakWeeks))
            if (!full() && !cupWeeks.Has(week)) chosen.push_back(week);
    const int lastOdd = MakeOdd(span.lastWeek - 1);  // cups and league midweeks meet on odd weeks
    take(lastOdd, 2, [&](int week) { return isFree(week) && !isNearChosen(week); });
    take(lastOdd, 2, isFree);
    if (anyParity) {
        take(span.lastWeek - 1, 1, isFree);
        take(span.lastWeek - 1, 1, [&](int week) { return !inBreak(week); });
    }
    std::stable_sort(chosen.begin(), chosen.end());
    return chosen;
}

bool LeaguePlaysMidweek(int rounds, int matchWeek, const LeagueSpan& span, int breakWeeks,
                        const WeekSet& cupWeeks, bool anyParity) {
    return Contains(DoubledWeeks(rounds, span, breakWeeks, cupWeeks, anyParity), matchWeek);
}

StageWeeks StagesAroundBreak(int rounds, const LeagueSpan& span, int breakWeeks, int weekend) {
    if (rounds != weekend || breakWeeks <= 0 || span.stageSplit <= 0) return {};
    const int first = WinterBreakFirstWeek(breakWeeks, span);
    const int secondStage = weekend - span.stageSplit;
    const StageWeeks weeks{first, first - 1, span.lastWeek - breakWeeks - first + 1};
    const bool fits = first > 1 && span.lastWeek - breakWeeks - first >= 0 && secondStage > 0 &&
                      weeks.after >= secondStage && weeks.before >= span.stageSplit;
    return fits ? weeks : StageWeeks{};
}

// Spreads matches evenly over weeks: whether the k-th of them has one.
static bool HasShare(int k, int matches, int weeks) {
    return weeks > 0 && k * matches / weeks > (k - 1) * matches / weeks;
}

bool LeaguePlaysThisWeek(int rounds, int matchWeek, const LeagueSpan& span, int breakWeeks) {
    if (rounds <= 0 || matchWeek <= 0 || matchWeek > span.lastWeek) return false;
    if (InWinterBreak(matchWeek, breakWeeks, span)) return false;
    const int playable = span.lastWeek - std::max(0, breakWeeks);
    if (playable <= 0) return false;
    const int weekend = rounds - DoubledRounds(rounds, span, breakWeeks);
    if (weekend >= playable) return true;
    if (const StageWeeks stages = StagesAroundBreak(rounds, span, breakWeeks, weekend)) {
        if (matchWeek < stages.firstBreak)
            return HasShare(matchWeek, span.stageSplit, stages.before);
        return HasShare(matchWeek - breakWeeks - stages.firstBreak + 1, weekend - span.stageSplit,
                        stages.after);
    }
    return HasShare(PlayableIndex(matchWeek, breakWeeks, span), weekend, playable);
}

std::vector<RoundWeek> WeeksOfRounds(int rounds, const LeagueSpan& span, int breakWeeks,
                                     const WeekSet& cupWeeks, bool anyParity) {
    const std::vector<int> doubled = DoubledWeeks(rounds, span, breakWeeks, cupWeeks, anyParity);
    std::vector<RoundWeek> weeks;
    for (int week = 1; week <= span.lastWeek; ++week) {
        if (Contains(doubled, week)) weeks.push_back({week, true});
        if (LeaguePlaysThisWeek(rounds, week, span, breakWeeks)) weeks.push_back({week, false});
    }
    weeks.resize(static_cast<size_t>(std::max(0, rounds)), {span.lastWeek, false});
    return weeks;
}

RoundWeek WeekOfRound(int round, int rounds, const LeagueSpan& span, int breakWeeks,
                      const WeekSet& cupWeeks, bool anyParity) {
    if (rounds < 1) return {};
    const auto weeks = WeeksOfRounds(rounds, span, breakWeeks, cupWeeks, anyParity);
    if (round >= rounds) return {span.lastWeek, false};
    return weeks[static_cast<size_t>(std::max(0, round))];
}

int PlayableIndex(int matchWeek, int breakWeeks, const LeagueSpan& span) {
    int index = 0;
    for (int week = 1; week <= matchWeek; ++week)
        if (!InWinterBreak(week, breakWeeks, span)) ++index;
    return index;
}

// ---- The winter break ----

int WinterBreakWeeks(int depth) {
    static constexpr int kWeeks[] = {0, 2, 4, 8};
    return depth >= 1 && depth <= 3 ? kWeeks[depth] : 0;
}

int AffordableBreak(int rounds, const LeagueSpan& span, int depth) {
    const int weeks = WinterBreakWeeks(depth);
    if (weeks == 0 || rounds < 1) return 0;
    return std::max(0, std::min(weeks, span.lastWeek - rounds + MaxDoubledWeeks));
}

int BreakWeeksFor(int rounds, const LeagueSpan& span, const CountryDef* country) {
    if (!country || rounds < 1) return 0;
    if (!span.real) return AffordableBreak(rounds, span, static_cast<int>(country->winterBreak));
    if (span.windowWeeks < 1) return 0;
    const int spare = span.lastWeek - rounds;
    return std::min(std::clamp(spare, span.windowWeeks, 2 * span.windowWeeks),
                    std::max(0, spare + MaxDoubledWeeks));
}

int FirstWeekOfMonth(int month, int seasonWeeks) {
    for (int week = 1; week <= seasonWeeks; ++week)
        if (SeasonDate::OfSeasonWeek(week, seasonWeeks, 1).Month == month) return week;
    return 0;
}

int WinterBreakFirstWeek(int breakWeeks, int seasonWeeks) {
    if (breakWeeks < 1) return 0;
    const int january = FirstWeekOfMonth(1, seasonWeeks);
    if (january < 1) return 0;
    const int early = breakWeeks <= PlainMonthWeeks ? 0 : (breakWeeks - 3) / 2;
    return std::clamp(january - early, 2, std::max(2, seasonWeeks - breakWeeks));
}

int WinterBreakFirstWeek(int breakWeeks, const LeagueSpan& span) {
    if (!span.real) return WinterBreakFirstWeek(breakWeeks, span.seasonWeeks);
    if (breakWeeks < 1 || span.windowWeeks < 1) return 0;
    const int spare = span.windowWeeks - breakWeeks + (span.windowWeeks < breakWeeks ? 1 : 0);
    const int centred = span.windowFirst + (spare >= 0 ? spare / 2 : -((1 - spare) / 2));
    return std::clamp(centred, 2, std::max(2, span.seasonWeeks - breakWeeks));
}

bool InWinterBreak(int matchWeek, int breakWeeks, const LeagueSpan& span) {
    if (breakWeeks < 1) return false;
    const int first = WinterBreakFirstWeek(breakWeeks, span);
    return first >= 1 && matchWeek >= first && matchWeek < first + breakWeeks;
}

bool InWinterBreak(int matchWeek, int breakWeeks, int seasonWeeks) {
    return InWinterBreak(matchWeek, breakWeeks, LeagueSpan::Full(seasonWeeks));
}

// ---- Transfer windows ----

Date SummerStart(int year) {
    return MakeDate(year, 6, 15);
}
Date SummerEnd(int year) {
    return MakeDate(year, 9, 1);
}
Date WinterStart(int year) {
    return MakeDate(year, 1, 2);
}
Date WinterEnd(int year) {
    return MakeDate(year, 2, 2);
}

bool Within(Date date, Date start, Date end) {
    return start <= date && date <= end;
}

int WindowOfPhase(int phase) {
    return phase > WinterWindow ? phase - WinterWindow : phase;
}

bool SummerWindowOpen(Date saturday) {
    const int year = YearOf(saturday);
    return Within(saturday, SummerStart(year), SummerEnd(year));
}
bool WinterWindowOpen(Date saturday) {
    const int year = YearOf(saturday);
    return Within(saturday, WinterStart(year), WinterEnd(year));
}
bool TransferWindowOpen(Date saturday) {
    return SummerWindowOpen(saturday) || WinterWindowOpen(saturday);
}

bool IsDeadlineWeek(Date saturday) {
    return TransferWindowOpen(saturday) && !TransferWindowOpen(AddDays(saturday, 7));
}

Date WindowCloses(Date saturday) {
    const int year = YearOf(saturday);
    return SummerWindowOpen(saturday) ? SummerEnd(year) : WinterEnd(year);
}

bool LoanRequestInTime(Date saturday) {
    const int year = YearOf(saturday) + (MonthOf(saturday) >= 6 ? 1 : 0);
    return AddDays(saturday, 7) < WinterEnd(year);
}

std::vector<Date> WindowSaturdays(Date from, bool summer) {
    const int year = YearOf(from);
    const Date start = std::max(from, summer ? SummerStart(year) : WinterStart(year));
    const Date end = summer ? SummerEnd(year) : WinterEnd(year);
    std::vector<Date> saturdays;
    for (Date day = AddDays(start, 6 - WeekDayOf(start)); day <= end; day = AddDays(day, 7))
        saturdays.push_back(day);
    // The closing days belong to a listed week.
    if (!saturdays.empty() && saturdays.back() < end)
        saturdays.push_back(AddDays(saturdays.back(), 7));
    return saturdays;
}

Date WindowLastDayIn(Date saturday) {
    for (int back = 0; back < 7; ++back) {
        const Date day = AddDays(saturday, -back);
        if (day == SummerEnd(YearOf(day)) || day == WinterEnd(YearOf(day))) return day;
    }
    return saturday;
}

WindowWeeks NextWindowSaturdays(Date today) {
    if (std::vector<Date> winter = WindowSaturdays(today, false); !winter.empty())
        return {winter, WinterWindow};
    if (std::vector<Date> summer = WindowSaturdays(today, true); !summer.empty())
        return {summer, SummerWindow};
    return {WindowSaturdays(MakeDate(YearOf(today) + 1, 1, 1), false), WinterWindow};
}

}  // namespace CalendarService

namespace CalendarSimulation {

int NextDay(int current, int target) {
    return current < target ? current + 1 : current;
}

bool WindowNotice(Date day, int seenDay) {
    using CalendarService::TransferWindowOpen;
    if (seenDay == GameCalendar::ToDay(day) || !TransferWindowOpen(day)) return false;
    return !TransferWindowOpen(AddDays(day, -1)) || !TransferWindowOpen(AddDays(day, 1));
}

}  // namespace CalendarSimulation
