// The dates that each country's domestic season keeps: its cups, its winter break and its holiday
// rounds.
#pragma once

#include <string>
#include <vector>

#include "Data/Confederation.h"
#include "Platform/Date.h"

enum class WinterBreak;
struct CountryDef;
struct WorldState;

namespace CountryCalendar {

// A day of the season without a year; month 0 is no date.
struct DateSpec {
    int month = 0;
    int day = 0;

    bool IsSet() const { return month > 0; }
};
inline constexpr DateSpec None{};

struct Profile {
    std::string source;  // where the dates come from; for us alone
    bool real = false;
    DateSpec cupStart;
    std::vector<DateSpec> cupFromEnd;  // the final first
    DateSpec leagueCupStart;
    std::vector<DateSpec> leagueCupFromEnd;  // empty: the league cup keeps the national cup's dates
    DateSpec breakStart, breakEnd;
    std::vector<DateSpec> holidayMidweeks;

    bool HasBreak() const { return breakStart.IsSet() && breakEnd.IsSet(); }
};

bool Active(const WorldState* world, int season);
Profile For(const CountryDef* country);
Profile Template(Confederation confederation, WinterBreak climate);

Date DateOf(int season, DateSpec date);
int Week(int season, DateSpec date);         // the match week of the nearest Wednesday
int WeekendWeek(int season, DateSpec date);  // the match week of the nearest Saturday

}  // namespace CountryCalendar
