#include "Context/SeasonDate.h"

#include <algorithm>
#include <iterator>

#include "Core/L.h"
#include "Platform/Text.h"

static constexpr const char* MonthNames[] = {"Январь",   "Февраль", "Март",   "Апрель",
                                             "Май",      "Июнь",    "Июль",   "Август",
                                             "Сентябрь", "Октябрь", "Ноябрь", "Декабрь"};
static constexpr const char* MonthGenitive[] = {"января",   "февраля", "марта",  "апреля",
                                                "мая",      "июня",    "июля",   "августа",
                                                "сентября", "октября", "ноября", "декабря"};
static constexpr const char* WeekDayShort[] = {"Вс", "Пн", "Вт", "Ср", "Чт", "Пт", "Сб"};

static constexpr int SeasonMonths[] = {8, 9, 10, 11, 12, 1, 2, 3, 4, 5};
static constexpr int NominalWeeks[] = {2, 4, 4, 4, 4, 4, 4, 4, 4, 4};
static constexpr int NominalSeasonWeeks = 38;
static constexpr int SeasonStartMonth = 8;
static constexpr int SeasonStartWeekOfMonth = 3;
static constexpr int PlainWeeksPerMonth = 4;
static constexpr int FullMonths = 9;

SeasonDate SeasonDate::Of(Date date) {
    const int day = DayOfMonth(date);
    return {MonthOf(date), (day - 1) / 7 + 1, ::YearOf(date), day, WeekDayOf(date)};
}

int SeasonDate::StartYear(int season) {
    return 2025 + std::max(1, season);
}

int SeasonDate::AugustWeeks(int seasonWeeks) {
    const int weeks = seasonWeeks - FullMonths * PlainWeeksPerMonth;
    return weeks >= 1 && weeks <= PlainWeeksPerMonth ? weeks : 0;
}

int SeasonDate::StartWeekOfMonth(int seasonWeeks) {
    const int august = AugustWeeks(seasonWeeks);
    return august > 0 ? PlainWeeksPerMonth + 1 - august : SeasonStartWeekOfMonth;
}

int SeasonDate::YearOf(int month, int startYear) {
    return month < SeasonStartMonth ? startYear + 1 : startYear;
}

int SeasonDate::Cumulative(int monthIndex) {
    int weeks = 0;
    for (int i = 0; i <= monthIndex; ++i)
        weeks += NominalWeeks[i];
    return weeks;
}

// Seasons of other lengths stretch or shrink the months of the nominal plan.
static SeasonDate Proportional(int week, int seasonWeeks, int startYear) {
    const int lastMonth = static_cast<int>(std::size(SeasonMonths)) - 1;
    int previousEnd = 0;
    for (int i = 0; i <= lastMonth; ++i) {
        int end = i == lastMonth ? seasonWeeks
                                 : seasonWeeks * SeasonDate::Cumulative(i) / NominalSeasonWeeks;
        end = std::max(end, previousEnd + 1);
        if (week <= end) {
            const int month = SeasonMonths[i];
            const int skipped = month == SeasonStartMonth ? SeasonStartWeekOfMonth - 1 : 0;
            return {month, week - previousEnd + skipped, SeasonDate::YearOf(month, startYear)};
        }
        previousEnd = end;
    }
    const int after = week - seasonWeeks - 1;
    return {after < PlainWeeksPerMonth ? 6 : 7, after % PlainWeeksPerMonth + 1, startYear + 1};
}

SeasonDate SeasonDate::OfSeasonWeek(int seasonWeek, int seasonWeeks, int season) {
    const int week = std::max(1, seasonWeek), weeks = std::max(1, seasonWeeks);
    const int startYear = StartYear(season);
    const int august = AugustWeeks(weeks);
    if (week > weeks || august < 1) return Proportional(week, weeks, startYear);
    if (week <= august) return {SeasonStartMonth, PlainWeeksPerMonth - august + week, startYear};
    const int after = week - august - 1;
    const int month = SeasonMonths[std::min(after / PlainWeeksPerMonth + 1, FullMonths)];
    return {month, after % PlainWeeksPerMonth + 1, YearOf(month, startYear)};
}

SeasonDate SeasonDate::OfOffseasonWeek(int weeksLeft, int season, int seasonWeeks) {
    const int beforeAugust = (SeasonStartMonth - 1) * PlainWeeksPerMonth;
    const int week =
        std::max(0, StartWeekOfMonth(seasonWeeks) - 1 + beforeAugust - std::max(1, weeksLeft));
    return {week / PlainWeeksPerMonth + 1, week % PlainWeeksPerMonth + 1, StartYear(season)};
}

static int MonthIndex(int month) {
    return std::clamp(month, 1, 12) - 1;
}

std::string SeasonDate::MonthName() const {
    return L::T(MonthNames[MonthIndex(Month)]);
}
std::string SeasonDate::MonthOfDay() const {
    return L::T(MonthGenitive[MonthIndex(Month)]);
}

std::string SeasonDate::WeekDayCode() const {
    if (HasDay()) return L::ToUpperGame(L::T(WeekDayShort[WeekDay]));
    return L::ToUpperGame(Text::First(ToString(), 2));
}

std::string SeasonDate::ToString() const {
    if (!HasDay()) return L::F("{0}, {1} неделя", MonthName(), WeekOfMonth);
    return L::T(WeekDayShort[WeekDay]) + ", " + DayMonth();
}

std::string SeasonDate::DayMonth() const {
    if (!HasDay()) return MonthName();
    if (Day == 1) return L::Format(L::C("дата", "1 {0}"), {MonthOfDay()});  // "1º de maio"
    return std::to_string(Day) + " " + MonthOfDay();
}

std::string SeasonDate::Figures() const {
    return L::Format(L::C("дата", "{0}.{1}"), {L::Num(Day, "00"), L::Num(Month, "00")});
}

std::string SeasonDate::MonthWithYear() const {
    return L::Format(L::C("дата", "{0} {1}"), {MonthName(), std::to_string(Year)});
}

std::string SeasonDate::Long() const {
    if (!HasDay()) return MonthWithYear();
    return L::Format(L::C("дата", "{0} {1}"), {DayMonth(), std::to_string(Year)});
}

std::string SeasonDate::WithYear() const {
    if (!HasDay())
        return L::F("{0} {1}, {2} неделя", MonthName(), std::to_string(Year), WeekOfMonth);
    return L::Format(L::C("дата", "{0} {1}"), {ToString(), std::to_string(Year)});
}
