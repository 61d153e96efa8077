// What developers do to a career.
#include <gtest/gtest.h>

#include "Dev/Panel/DevCommands.h"
#include "Dev/Panel/DevPanel.h"
#include "Dev/Panel/FastForward.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/RunningCalendar.h"
#include "Flow/SampleDays.h"
#include "UI/ScreenTest.h"

using DevPanelTest = SampleDayTest;

TEST_F(DevPanelTest, CommandsKeepEveryNumberInItsRange) {
    DevCommands::SetAllAttributes(career, 150);
    EXPECT_EQ(hero.attributes[0], 99);
    DevCommands::SetOvr(career, 70);
    EXPECT_EQ(GameFlow::HeroOvr(career), 70);
    DevCommands::SetOvr(career, -5);
    EXPECT_EQ(hero.attributes[0], 1);
    DevCommands::AddXp(career, -1'000'000);
    EXPECT_EQ(hero.xp, 0);
    DevCommands::SetTrust(career, 120, -1, 20);
    EXPECT_EQ(state.coachTrust, 100);
    EXPECT_EQ(state.teamTrust, 0);
    state.rival.ovr = 60;
    state.rival.ovrAdjust = 3;
    DevCommands::SetRival(career, 70);
    EXPECT_EQ(state.rival.ovrAdjust, 13);
}

TEST_F(DevPanelTest, AnOfferComesFromAnotherClubOfThatStrength) {
    const float own = career.World().Strength(state.clubId);
    DevCommands::OfferFromClub(career, own);
    ASSERT_EQ(GameFlow::PendingOffers(career).size(), 1u);
    const std::string club = GameFlow::PendingOffers(career)[0].clubId;
    EXPECT_NE(club, state.clubId);
    EXPECT_NEAR(career.World().Strength(club), own, 1);
    EXPECT_EQ(GameFlow::NextDue(career), Due::Offers);
    EXPECT_NE(FastForward::Weeks(career, 5).find("пришло предложение"), std::string::npos);
}

TEST_F(DevPanelTest, FastForwardStopsWhereThePlayerMustAnswer) {
    const int before = state.weeksLived;
    int lived = 0;
    for (int run = 0; run < 10 && GameFlow::NextDue(career) == Due::Hub; ++run) {
        FastForward::Weeks(career, 3);
        lived = state.weeksLived - before;
        EXPECT_LE(lived, 3 * (run + 1));
    }
    EXPECT_GT(lived, 0);
    EXPECT_FALSE(GameFlow::CalendarRunning(career));
    EXPECT_FALSE(career.view) << "the screens are back";
}

TEST_F(ScreenTest, ThePanelChangesTheCareerAndTellsSo) {
    career.Open<DevPanel>();
    data.player.xp = 0;
    ASSERT_TRUE(screen.Click("+5000 XP"));
    EXPECT_EQ(data.player.xp, 5000);
    EXPECT_NE(root.WholeText().find("XP: 5000."), std::string::npos);
}
