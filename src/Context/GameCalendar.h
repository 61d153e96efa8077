// Real dates of a career: its seasons, weeks, international breaks and the days on which the
// calendar stops for a match.
//
// A season has 44 calendar weeks, named by their Saturdays, and 40 match weeks: those that are not
// international weeks. Leagues and cups are scheduled in match weeks.
#pragma once

#include <array>
#include <functional>

#include "Platform/Date.h"

struct CareerState;

namespace GameCalendar {

constexpr int CalendarWeeks = 44;
constexpr int ClubWeeks = 40;
constexpr int PreseasonWeeks = 4;

enum class StopKind { Midweek, Weekend, National, NationalSecond, MidweekFirst, MidweekSecond };

int ToDay(Date date);
Date FromDay(int day);
int YearsLater(int day, int years);  // the same date, so many years on
// Today, as rules reckon: the Saturday of the career's week. Without a career there is none: 0.
int TodayOf(const CareerState* career);
// Today, as pages show it: the day on which the calendar stands; that Saturday before it has one.
int CalendarDayOf(const CareerState& career);
// The next season has its number already, and the last one isn't in his history yet.
bool SeasonCloses(const CareerState& career);

Date LastRound(int season);
Date FirstRound(int season);
Date Saturday(int season, int calendarWeek);
Date OffseasonSaturday(int season, int weeksLeft);
Date Midweek(int season, int calendarWeek);

Date StopDate(int season, int calendarWeek, StopKind kind);
Date AfterHoliday(Date date);
bool IsHoliday(Date date);
Date InterruptDate(Date stop);

Date ContractEnd(int season, int seasonsLeft);
Date ContractEnd(const CareerState& career);  // of the one in force
bool SecondHalfOfSeason(Date date, bool offseason);

std::array<int, 4> FifaWeeks(int season);
int Nearest(int season, Date anchor);
// The week from first to last whose day is nearest to the wished one, the earliest of several.
int NearestWeek(Date wished, int first, int last, const std::function<Date(int week)>& dayOf);
bool IsFifaWeek(int season, int calendarWeek);
int MatchWeekOf(int season, int calendarWeek);  // 0 for an international week
int CalendarWeekOf(int season, int matchWeek);
int AlignedWeek(int season, int matchWeek);

int OffseasonWeeks(int newSeason, Date lastPlayed);
bool IsVacationWeek(int offseasonWeeksLeft);

}  // namespace GameCalendar
