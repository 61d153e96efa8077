#include "Season/DeadlineLabels.h"

#include <gtest/gtest.h>

#include "Context/GameCalendar.h"
#include "Records/Career.h"

TEST(DeadlineLabels, CountTheLastWeekOfTheWindow) {
    const auto lastDay = [] {  // of the summer window
        Date day = MakeDate(2026, 8, 1);
        while (DeadlineLabels::WindowDaysLeft(day) > 0)
            day = AddDays(day, 1);
        return day;
    }();
    EXPECT_EQ(lastDay, MakeDate(2026, 9, 1));
    EXPECT_EQ(DeadlineLabels::Window(lastDay), "Сегодня последний день трансферного окна");
    EXPECT_EQ(DeadlineLabels::Window(AddDays(lastDay, -1)), "Окно до 1 сентября · ещё 1 день");
    EXPECT_EQ(DeadlineLabels::Window(AddDays(lastDay, -7)), "Окно до 1 сентября · ещё 7 дней");
    EXPECT_EQ(DeadlineLabels::Window(AddDays(lastDay, -8)),
              "Трансферное окно открыто до 1 сентября");
    EXPECT_EQ(DeadlineLabels::Window(AddDays(lastDay, 1)), "");
}

TEST(DeadlineLabels, CountTheLastMonthOfAContract) {
    CareerState career;
    career.season = 3;
    career.contractSeasonsLeft = 1;
    const Date end = GameCalendar::ContractEnd(3, 1);
    EXPECT_EQ(DeadlineLabels::Contract(&career, end), "Сегодня последний день договора");
    EXPECT_EQ(DeadlineLabels::Contract(&career, AddDays(end, -30)),
              "До окончания договора — 30 дней");
    EXPECT_EQ(DeadlineLabels::Contract(&career, AddDays(end, -31)), "");
    EXPECT_EQ(DeadlineLabels::Contract(&career, AddDays(end, 1)), "");
    career.loanParent.clubId = "abc1";
    EXPECT_EQ(DeadlineLabels::Contract(&career, end), "");
    EXPECT_EQ(DeadlineLabels::Contract(nullptr, end), "");
}
