// Whole calendar days. Saves keep them as day numbers counted from 1 January 2000.
#pragma once

#include <chrono>

using Date = std::chrono::sys_days;

inline Date MakeDate(int year, int month, int day) {
    using namespace std::chrono;
    return sys_days(std::chrono::year(year) / std::chrono::month(static_cast<unsigned>(month)) /
                    std::chrono::day(static_cast<unsigned>(day)));
}
inline std::chrono::year_month_day PartsOf(Date date) {
    return std::chrono::year_month_day(date);
}
inline int YearOf(Date date) {
    return static_cast<int>(PartsOf(date).year());
}
inline int MonthOf(Date date) {
    return static_cast<int>(static_cast<unsigned>(PartsOf(date).month()));
}
inline int DayOfMonth(Date date) {
    return static_cast<int>(static_cast<unsigned>(PartsOf(date).day()));
}
// Sunday is 0, Saturday 6.
inline int WeekDayOf(Date date) {
    return static_cast<int>(std::chrono::weekday(date).c_encoding());
}
inline Date AddDays(Date date, int days) {
    return date + std::chrono::days(days);
}
inline int DaysBetween(Date from, Date to) {
    return static_cast<int>((to - from).count());
}
