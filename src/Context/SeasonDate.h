// A date as screens and reports show it: a real day, or just a week of a month.
#pragma once

#include <string>

#include "Platform/Date.h"

struct SeasonDate {
    int Month = 1;
    int WeekOfMonth = 1;  // from 1
    int Year = 0;
    int Day = 0;      // 0 for a week without a day
    int WeekDay = 1;  // Sunday is 0

    static SeasonDate Of(Date date);
    // The week of a season or of the summer before it, on a fixed plan from August to May.
    static SeasonDate OfSeasonWeek(int seasonWeek, int seasonWeeks, int season);
    static SeasonDate OfOffseasonWeek(int weeksLeft, int season, int seasonWeeks);

    static int StartYear(int season);  // the year of the season's August
    static int AugustWeeks(int seasonWeeks);
    static int StartWeekOfMonth(int seasonWeeks);
    static int YearOf(int month, int startYear);
    static int Cumulative(int monthIndex);

    bool HasDay() const { return Day > 0; }
    std::string MonthName() const;
    std::string MonthOfDay() const;   // "3 марта"
    std::string WeekDayCode() const;  // "СБ"
    std::string ToString() const;
    std::string DayMonth() const;
    std::string Figures() const;  // "07.08"
    std::string MonthWithYear() const;
    std::string Long() const;
    std::string WithYear() const;
};
