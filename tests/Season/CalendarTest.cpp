#include <gtest/gtest.h>

#include "Context/GameCalendar.h"
#include "Context/SeasonDate.h"
#include "Data/WorldDef.h"
#include "Season/CalendarService.h"
#include "Season/ContinentalCalendar.h"
#include "Season/CountryCalendar.h"

using namespace CalendarService;

TEST(GameCalendar, SeasonsStandOnRealDates) {
    EXPECT_EQ(GameCalendar::ToDay(MakeDate(2026, 8, 1)), 9709);
    EXPECT_EQ(GameCalendar::FirstRound(1), MakeDate(2026, 8, 1));
    EXPECT_EQ(GameCalendar::LastRound(1), MakeDate(2027, 5, 29));
    EXPECT_EQ(GameCalendar::FirstRound(5), MakeDate(2030, 8, 3));
    EXPECT_EQ(GameCalendar::FirstRound(-2), GameCalendar::FirstRound(1));
    EXPECT_EQ(GameCalendar::FifaWeeks(1), (std::array{9, 10, 16, 35}));
    EXPECT_EQ(GameCalendar::FifaWeeks(4), (std::array{10, 11, 17, 36}));
    EXPECT_EQ(GameCalendar::TodayOf(nullptr), 0);
    EXPECT_EQ(GameCalendar::OffseasonWeeks(2, MakeDate(2027, 5, 29)), 8);
}

TEST(GameCalendar, MatchWeeksLeaveOutInternationalWeeks) {
    const std::pair<int, int> weeks[] = {{8, 8}, {9, 11}, {14, 17}, {40, 44}};
    for (const auto& [matchWeek, calendarWeek] : weeks) {
        EXPECT_EQ(GameCalendar::CalendarWeekOf(1, matchWeek), calendarWeek);
        EXPECT_EQ(GameCalendar::MatchWeekOf(1, calendarWeek), matchWeek);
    }
    EXPECT_EQ(GameCalendar::MatchWeekOf(1, 16), 0);
}

TEST(GameCalendar, DecisionsComeBeforeTheirMatchAndWithinItsWeek) {
    const Date saturday = MakeDate(2026, 8, 8);
    EXPECT_EQ(GameCalendar::InterruptDate(saturday), AddDays(saturday, -2));
    EXPECT_EQ(GameCalendar::InterruptDate(AddDays(saturday, -4)),
              AddDays(saturday, -5));  // Tuesday
    EXPECT_EQ(GameCalendar::InterruptDate(AddDays(saturday, -5)), AddDays(saturday, -5));  // Monday
}

TEST(SeasonDate, SpreadsWeeksOverTheMonths) {
    struct Case {
        int week, weeks, month, weekOfMonth, year;
    };
    const Case cases[] = {{1, 38, 8, 3, 2026},  {19, 38, 1, 1, 2027}, {38, 38, 5, 4, 2027},
                          {39, 38, 6, 1, 2027}, {1, 40, 8, 1, 2026},  {5, 40, 9, 1, 2026},
                          {18, 36, 1, 1, 2027}, {21, 36, 2, 1, 2027}, {37, 36, 6, 1, 2027}};
    for (const Case& of : cases) {
        const SeasonDate date = SeasonDate::OfSeasonWeek(of.week, of.weeks, 1);
        EXPECT_EQ(date.Month, of.month) << of.week << " of " << of.weeks;
        EXPECT_EQ(date.WeekOfMonth, of.weekOfMonth) << of.week << " of " << of.weeks;
        EXPECT_EQ(date.Year, of.year) << of.week << " of " << of.weeks;
    }
    EXPECT_EQ(SeasonDate::OfOffseasonWeek(3, 1, 38).Month, 7);
    EXPECT_EQ(SeasonDate::Of(MakeDate(2026, 8, 1)).ToString(), "Сб, 1 августа");
}

static std::vector<int> FreeWeeks(int rounds) {
    std::vector<int> free;
    for (int week = 1; week <= 40; ++week)
        if (!LeaguePlaysThisWeek(rounds, week, LeagueSpan::Full(40), 0)) free.push_back(week);
    return free;
}

TEST(CalendarService, SpreadsLeagueRounds) {
    EXPECT_EQ(FreeWeeks(38), (std::vector{1, 21}));
    EXPECT_EQ(FreeWeeks(34), (std::vector{1, 7, 14, 21, 27, 34}));
    EXPECT_EQ(FreeWeeks(30), (std::vector{1, 5, 9, 13, 17, 21, 25, 29, 33, 37}));
    EXPECT_EQ(DoubledWeeks(46, LeagueSpan::Full(40), 0, {}, false),
              (std::vector{19, 23, 27, 31, 35, 39}));
    EXPECT_EQ(WeekOfRound(0, 30, LeagueSpan::Full(40), 0, {}).week, 2);
    EXPECT_EQ(WeekOfRound(99, 30, LeagueSpan::Full(40), 0, {}).week, 40);
}

TEST(CalendarService, SpacesCupRounds) {
    const auto weeks = [](int rounds, int seasonWeeks, const WeekSet& blocked) {
        std::vector<int> all;
        for (int round = 0; round < rounds; ++round)
            all.push_back(NationalCupRoundWeek(round, rounds, seasonWeeks, blocked));
        return all;
    };
    EXPECT_EQ(weeks(6, 40, {}), (std::vector{9, 15, 21, 27, 33, 39}));
    EXPECT_EQ(weeks(5, 40, {}), (std::vector{7, 15, 23, 31, 39}));
    EXPECT_EQ(weeks(6, 30, {}), (std::vector{9, 13, 17, 21, 25, 29}));
    EXPECT_EQ(weeks(4, 40, {15, 23}), (std::vector{14, 22, 31, 39}));
}

TEST(CalendarService, KnowsTheTransferWindows) {
    EXPECT_TRUE(IsDeadlineWeek(MakeDate(2026, 8, 29)));
    EXPECT_FALSE(IsDeadlineWeek(MakeDate(2026, 8, 22)));
    EXPECT_EQ(WindowCloses(MakeDate(2026, 8, 29)), MakeDate(2026, 9, 1));
    const auto summer = WindowSaturdays(MakeDate(2026, 6, 1), true);
    EXPECT_EQ(summer.front(), MakeDate(2026, 6, 20));
    EXPECT_EQ(summer.back(), MakeDate(2026, 9, 5));
    EXPECT_EQ(WindowSaturdays(MakeDate(2029, 6, 1), true).back(), MakeDate(2029, 9, 1));
    EXPECT_TRUE(CalendarSimulation::WindowNotice(MakeDate(2026, 6, 15), 0));
    EXPECT_FALSE(CalendarSimulation::WindowNotice(MakeDate(2026, 6, 16), 0));
    EXPECT_FALSE(CalendarSimulation::WindowNotice(MakeDate(2026, 9, 1),
                                                  GameCalendar::ToDay(MakeDate(2026, 9, 1))));
}

TEST(ContinentalCalendar, TurnsDatesIntoWeeks) {
    EXPECT_EQ(
        ContinentalCalendar::Schedule(1, 8, 0),
        (std::vector{2, 3, 8, 9, 11, 13, 15, 17, 23, 24, 27, 28, 30, 31, 33, 34, 36, 37, 40}));
    EXPECT_EQ(ContinentalCalendar::Schedule(1, 6, 0),
              (std::vector{2, 3, 9, 11, 13, 15, 17, 18, 27, 28, 30, 31, 33, 34, 36, 37, 40}));
    EXPECT_EQ(
        ContinentalCalendar::Schedule(1, 8, 0, Confederation::Conmebol),
        (std::vector{3, 4, 8, 9, 11, 13, 15, 17, 26, 27, 27, 27, 29, 30, 33, 34, 36, 37, 40}));
    EXPECT_EQ(ContinentalCalendar::CountryIdOfLeague("league_eng_top"), "eng");
    EXPECT_EQ(ContinentalCalendar::CountryIdOfLeague("league_eng"), "");
}

TEST(CountryCalendar, TakesTheCountrysOwnDatesOrItsConfederations) {
    CountryDef country;
    country.id = "nga";
    country.confederation = Confederation::Caf;
    country.winterBreak = WinterBreak::Month;
    EXPECT_EQ(CountryCalendar::For(&country).breakEnd.day, 17);
    country.winterBreak = WinterBreak::Long;
    EXPECT_EQ(CountryCalendar::For(&country).breakEnd.month, 2);
    country.confederation = Confederation::Conmebol;
    EXPECT_EQ(CountryCalendar::For(&country).breakEnd.day, 24);
    country.calendar = {.breakStart = {12, 20}, .breakEnd = {1, 3}};
    EXPECT_EQ(CountryCalendar::For(&country).breakEnd.day, 3);
}
