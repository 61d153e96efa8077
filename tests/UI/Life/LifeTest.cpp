// Life beside football: an evening a week, and a plan that repeats one.
#include "UI/Screens/Life/LifePage.h"

#include "Context/GameCalendar.h"
#include "Life/LifePlanService.h"
#include "Life/LifeStoryDirector.h"
#include "Life/LifeStoryService.h"
#include "UI/ScreenTest.h"

TEST_F(ScreenTest, AnEveningIsChosenThenSpentOnceAWeek) {
    career.Open<LifePage>();
    ASSERT_TRUE(Tap(FreeTimeService::Title(FreeTimeActivity::Team)));
    EXPECT_FALSE(FreeTimeService::Used(data.career));
    const int trust = data.career.teamTrust;
    ASSERT_TRUE(Tap("Провести время"));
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

struct StoryTest : ScreenTest {
    const LifeStoryDef& story = *career.content.tales.FindStory("old_friend");

    void SetUp() override {
        ScreenTest::SetUp();
        LifeStoryDirector::Sync(data.player, data.career, career.content.tales);
        data.career.lifeStoryActiveId = story.number;
        data.career.lifeStoryOfferDay = GameCalendar::TodayOf(&data.career);
        career.Open<LifePage>();
    }
};

TEST_F(StoryTest, IsAnsweredInOneOfItsEvenings) {
    ASSERT_TRUE(Tap(story.parts[0].answers[1]));
    EXPECT_FALSE(FreeTimeService::Used(data.career));
    ASSERT_TRUE(Tap("Выбрать"));
    EXPECT_TRUE(FreeTimeService::Used(data.career));
    EXPECT_EQ(LifeStoryService::State(data.career, story.number)->branch, 1);
    EXPECT_FALSE(Tap("Выбрать")) << "it goes on next week";
    EXPECT_FALSE(Tap("Пропустить без продолжения")) << "there is nothing to skip";
}

TEST_F(StoryTest, MayBeSkipped) {
    ASSERT_TRUE(Tap("Пропустить без продолжения"));
    EXPECT_EQ(root.Find("life-story"), nullptr);
}

TEST_F(ScreenTest, AMomentIsAnsweredOnceWithWhatHeCanPay) {
    data.career.lifeMomentActiveId = career.content.tales.FindMoment("good_run_team")->number;
    data.career.lifeMomentOfferDay = GameCalendar::TodayOf(&data.career);
    data.player.money = 0;
    career.Open<LifePage>();
    EXPECT_FALSE(Tap("Выбрать"));
    ASSERT_TRUE(Tap("В другой раз"));
    ASSERT_TRUE(Tap("Выбрать"));
    EXPECT_EQ(data.career.lifeMomentLog.back().choice, 1);
    EXPECT_EQ(root.Find("life-moment"), nullptr);
}
