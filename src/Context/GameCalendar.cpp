#include "Context/GameCalendar.h"

#include <algorithm>
#include <cstdlib>
#include <unordered_map>

#include "Context/SeasonDate.h"
#include "Platform/Lists.h"
#include "Records/Career.h"

namespace GameCalendar {

static const Date kEpoch = MakeDate(2000, 1, 1);

int ToDay(Date date) {
    return DaysBetween(kEpoch, date);
}
Date FromDay(int day) {
    return AddDays(kEpoch, day);
}
int YearsLater(int day, int years) {
    auto date = PartsOf(FromDay(day)) + std::chrono::years(years);
    if (!date.ok()) date = date.year() / date.month() / std::chrono::last;  // 29 February
    return ToDay(Date(date));
}

int TodayOf(const CareerState* career) {
    if (!career) return 0;
    if (career->offseasonWeeksLeft < 1) return ToDay(Saturday(career->season, career->week));
    return ToDay(OffseasonSaturday(career->season, career->offseasonWeeksLeft));
}

int CalendarDayOf(const CareerState& career) {
    return career.calendarDay > 0 ? career.calendarDay : TodayOf(&career);
}

bool SeasonCloses(const CareerState& career) {
    const int recorded = career.history.empty() ? 0 : career.history.back().season;
    return recorded + 1 < career.season;
}

Date LastRound(int season) {
    const Date lastOfMay = MakeDate(SeasonDate::StartYear(season) + 1, 5, 31);
    return AddDays(lastOfMay, -((WeekDayOf(lastOfMay) + 1) % 7));
}

Date FirstRound(int season) {
    return AddDays(LastRound(season), -7 * (CalendarWeeks - 1));
}

Date Saturday(int season, int calendarWeek) {
    return AddDays(FirstRound(season), 7 * (std::max(1, calendarWeek) - 1));
}

Date OffseasonSaturday(int season, int weeksLeft) {
    return AddDays(FirstRound(season), -7 * std::max(1, weeksLeft));
}

Date Midweek(int season, int calendarWeek) {
    return AddDays(Saturday(season, calendarWeek), -3);
}

bool IsHoliday(Date date) {
    const int month = MonthOf(date), day = DayOfMonth(date);
    return (month == 12 && day == 25) || (month == 1 && day == 1);
}

Date AfterHoliday(Date date) {
    return IsHoliday(date) ? AddDays(date, 1) : date;
}

Date StopDate(int season, int calendarWeek, StopKind kind) {
    const Date saturday = Saturday(season, calendarWeek);
    const Date tuesday = AddDays(saturday, -4), thursday = AddDays(saturday, -2);
    switch (kind) {
        case StopKind::Midweek:
            return AfterHoliday(AddDays(saturday, -3));
        case StopKind::National:
            return thursday;
        case StopKind::NationalSecond:
            return AddDays(saturday, 1);
        case StopKind::MidweekFirst:
            return IsHoliday(tuesday) || IsHoliday(thursday) ? AddDays(tuesday, -1) : tuesday;
        case StopKind::MidweekSecond:
            return IsHoliday(thursday) ? AddDays(thursday, -1) : thursday;
        default:
            return AfterHoliday(saturday);
    }
}

Date InterruptDate(Date stop) {
    const Date monday = AddDays(stop, -((WeekDayOf(stop) + 6) % 7));
    return std::max(AddDays(stop, -2), monday);
}

Date ContractEnd(int season, int seasonsLeft) {
    return MakeDate(SeasonDate::StartYear(season) + std::max(0, seasonsLeft), 6, 30);
}
Date ContractEnd(const CareerState& career) {
    return ContractEnd(career.season, career.contractSeasonsLeft);
}

bool SecondHalfOfSeason(Date date, bool offseason) {
    return !offseason && MonthOf(date) <= 6;
}

int NearestWeek(Date wished, int first, int last, const std::function<Date(int week)>& dayOf) {
    const auto distance = [&](int week) { return std::abs(DaysBetween(dayOf(week), wished)); };
    int nearest = first;
    for (int week = first + 1; week <= last; ++week)
        if (distance(week) < distance(nearest)) nearest = week;
    return nearest;
}

int Nearest(int season, Date anchor) {
    return NearestWeek(anchor, 2, CalendarWeeks - 1,
                       [&](int week) { return Saturday(season, week); });
}

std::array<int, 4> FifaWeeks(int season) {
    static std::unordered_map<int, std::array<int, 4>> known;
    const auto found = known.find(season);
    if (found != known.end()) return found->second;
    const int year = SeasonDate::StartYear(season);
    const int september = Nearest(season, MakeDate(year, 9, 26));
    return known[season] = {september, september + 1, Nearest(season, MakeDate(year, 11, 14)),
                            Nearest(season, MakeDate(year + 1, 3, 27))};
}

bool IsFifaWeek(int season, int calendarWeek) {
    return Contains(FifaWeeks(season), calendarWeek);
}

int MatchWeekOf(int season, int calendarWeek) {
    if (calendarWeek < 1) return 1;
    int matchWeek = calendarWeek;
    for (int international : FifaWeeks(season)) {
        if (international == calendarWeek) return 0;
        if (international < calendarWeek) --matchWeek;
    }
    return matchWeek;
}

int CalendarWeekOf(int season, int matchWeek) {
    int week = std::max(1, matchWeek);
    for (int international : FifaWeeks(season))
        if (week >= international) ++week;
    return week;
}

int AlignedWeek(int season, int matchWeek) {
    return CalendarWeekOf(season, matchWeek);
}

int OffseasonWeeks(int newSeason, Date lastPlayed) {
    return std::max(1, DaysBetween(lastPlayed, FirstRound(newSeason)) / 7 - 1);
}

bool IsVacationWeek(int offseasonWeeksLeft) {
    return offseasonWeeksLeft > PreseasonWeeks;
}

}  // namespace GameCalendar
