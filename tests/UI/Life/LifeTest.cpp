// Life beside football: an evening a week, and a plan that repeats one.
#include "UI/Screens/Life/LifePage.h"

#include "Life/LifePlanService.h"
#include "UI/ScreenTest.h"

TEST_F(ScreenTest, AnEveningIsChosenThenSpentOnceAWeek) {
    career.Open<LifePage>();
    ASSERT_TRUE(Tap(FreeTimeService::Title(FreeTimeActivity::Team)));
    EXPECT_FALSE(FreeTimeService::Used(data.career));
    const int trust = data.career.teamTrust;
    ASSERT_TRUE(Tap("Провести время · " + FreeTimeService::Title(FreeTimeActivity::Team)));
    EXPECT_TRUE(FreeTimeService::Used(data.career));
    EXPECT_GT(data.career.teamTrust, trust);
    EXPECT_FALSE(Tap("Провести время"));
    EXPECT_NE(root.WholeText().find(data.career.lifeActivityResult), std::string::npos);
}

TEST_F(ScreenTest, APlanIsMadeAndGivenUp) {
    career.Open<LifePage>();
    ASSERT_TRUE(Tap("Поставить на план"));
    ASSERT_TRUE(Tap(FreeTimeService::Title(FreeTimeActivity::Rest)));
    ASSERT_TRUE(Tap("На 4 недели"));
    EXPECT_TRUE(data.career.lifePlanActive);
    EXPECT_EQ(data.career.lifePlanWeeksLeft, 4);
    ASSERT_TRUE(Tap("Отменить план"));
    EXPECT_FALSE(data.career.lifePlanActive);
}

TEST_F(ScreenTest, TheWorstTroubleIsToldFirst) {
    data.player.energy = 0.3f;
    career.Open<LifePage>();
    EXPECT_NE(root.FindClass("notice")->Text().find("Нужна передышка"), std::string::npos);
    data.player.injuryWeeksLeft = 3;
    career.RefillAll();
    EXPECT_NE(root.FindClass("notice")->Text().find("Время восстановиться"), std::string::npos);
}
