// What outlives a career, as the player leafs through it: the album, his records, challenges.
#include "Core/L.h"
#include "Honours/ChallengeCatalog.h"
#include "Honours/GlobalAchievements.h"
#include "Platform/Clock.h"
#include "Records/Album.h"
#include "Save/AlbumFile.h"
#include "Save/HallOfFame.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Honours/AlbumPage.h"
#include "UI/Screens/Honours/Challenges.h"
#include "UI/Screens/Honours/RecordsPage.h"

namespace {

class AlbumTest : public ScreenTest {
protected:
    void SetUp() override {
        ScreenTest::SetUp();
        Forget();
    }
    void TearDown() override {
        ScreenTest::TearDown();
        Forget();
    }
    static void Forget() {
        GlobalAchievements::Forget();
        HallOfFame::Forget();
    }
    bool Tells(std::string_view text) { return root.WholeText().find(text) != std::string::npos; }
    std::string Card(const AchievementDef& achievement) {
        const Element* card = root.Find("achievement-" + achievement.id);
        return card ? card->WholeText() : "";
    }
    static const AchievementDef& Find(bool (*test)(const AchievementDef&)) {
        const auto& pool = Shipped().achievements;
        return *std::find_if(pool.begin(), pool.end(), test);
    }
};

}  // namespace

TEST_F(AlbumTest, AnEmptyAlbumSaysWhatIsNearest) {
    const AchievementDef& hidden = Find([](const auto& one) { return one.hidden; });
    const AchievementDef& goals =
        Find([](const auto& one) { return one.metric == AchievementMetric::Goals; });
    const AchievementDef& fame =
        Find([](const auto& one) { return one.metric == AchievementMetric::Reputation; });
    career.Open<AlbumPage>();
    EXPECT_TRUE(Tells("До уровня 2: 250 очков"));
    EXPECT_FALSE(Tells("Испытания:"));
    EXPECT_EQ(Card(hidden).find(hidden.title), std::string::npos);
    EXPECT_NE(Card(hidden).find("???"), std::string::npos);
    EXPECT_NE(Card(fame).find("в этой карьере"), std::string::npos);
    Tap("Открытые · 0");
    EXPECT_TRUE(Tells("Первые открытия впереди"));
    Tap("Закрытые");

    career.CloseAll();
    career.career.reset();  // from the menu
    career.Open<AlbumPage>();
    EXPECT_NE(Card(goals).find("лучшая карьера"), std::string::npos);
    EXPECT_NE(Card(fame).find("Прогресс виден внутри карьеры"), std::string::npos);
}

TEST_F(AlbumTest, StickersAndMedalsAddUp) {
    const AchievementDef& first = Shipped().achievements.front();
    GlobalAchievementBook& book = GlobalAchievements::Read();
    GlobalAchievements::Unlock(book, first.id, "Luka Veresov", 0);
    GlobalAchievements::MergeChallenge(book, "scorer", 3, 1);
    career.Open<AlbumPage>(AlbumPage::Won);
    EXPECT_TRUE(Tells("Открыто 1 из"));
    EXPECT_TRUE(Tells("Испытания: 100 очков"));
    EXPECT_TRUE(Tells(L::F("До уровня 2: {0} очков", 150 - first.Points())));
    EXPECT_NE(Card(first).find("Открыл Luka Veresov"), std::string::npos);
    EXPECT_NE(Card(first).find("дата неизвестна"), std::string::npos);
    book.entries.front().unlockedUnixTime = Clock::UnixTime() + 86400;  // it was ahead
    career.RefillAll();
    EXPECT_NE(Card(first).find("дата неизвестна"), std::string::npos);
}

TEST_F(AlbumTest, WhatAnEarlierHeroHasOpenedTellsWhetherThisOneHasItToo) {
    const AchievementDef& first = Shipped().achievements.front();
    GlobalAchievements::Unlock(GlobalAchievements::Read(), first.id, "Luka Veresov", 0);
    career.Open<AlbumPage>(AlbumPage::Won);
    EXPECT_EQ(Card(first).find("Есть и у тебя"), std::string::npos);
    data.player.unlockedAchievementIds = {first.id};
    career.RefillAll();
    EXPECT_NE(Card(first).find("Есть и у тебя"), std::string::npos);
}

TEST_F(AlbumTest, RecordsAreThoseOfFinishedCareersAndOfTheOpenWorld) {
    data.world.livingPlayers = true;
    data.world.records = {{"fee", "Dear Man", 0, "", 2030, 96'000'000, false},
                          {"ballon", "Luka Veresov", 0, "", 2031, 2, true}};
    career.Open<RecordsPage>();
    EXPECT_TRUE(Tells("Доиграй карьеру до конца"));
    Tap("Рекорды мира");
    EXPECT_TRUE(Tells("Luka Veresov (ты) · 2031"));
    career.CloseAll();

    HallEntry entry{.firstName = "Luka", .lastName = "Veresov", .goals = 341};
    entry.capDebutAge = 18;
    HallOfFame::Add(entry);
    career.Open<RecordsPage>();
    EXPECT_FALSE(Tells("Доиграй карьеру до конца"));
    const auto flaps = root.FindAllClass("flaps");
    ASSERT_EQ(flaps.size(), 2u);
    EXPECT_EQ(flaps[0]->WholeText(), "341");
    EXPECT_EQ(flaps[1]->Children().size(), 3u) << "a word and two figures";
}

TEST_F(AlbumTest, ChallengesSayWhatTheyTake) {
    const struct {
        std::string_view id;
        int medal;
        std::string_view condition;
    } kCases[] = {
        {"scorer", 1, "до 28 лет"},
        {"scorer", 3, "до 25 лет"},
        {"from_bottom", 3, "за 5 сезонов"},
        {"one_club", 1, "цель взята"},
        {"one_club", 2, "чемпионств высшего дивизиона: 1"},
        {"ballon_dor", 2, "до 26 лет"},
        {"ballon_dor", 3, "выиграть Золотой мяч до 28 лет"},
    };
    for (const auto& one : kCases)
        EXPECT_EQ(Challenges::ConditionOf(*ChallengeCatalog::Find(one.id), one.medal),
                  one.condition);
    EXPECT_EQ(Challenges::HallLine("scorer", -1), "Испытание «Бомбардир» не пройдено");
    EXPECT_EQ(Challenges::HallLine("scorer", 3), "Испытание «Бомбардир» — золото");
    EXPECT_EQ(Challenges::HallLine("", 3), "");
}

// A tournament is won in summer, when he is a year older than in the season before it.
TEST_F(AlbumTest, TheLastSummerOfASmallNationIsCalledSo) {
    const struct {
        int age, summerWeeks;
        std::string_view left;
    } kCases[] = {{30, 0, "осталось 3 сезона"},
                  {31, 0, "осталось 2 сезона"},
                  {32, 6, "осталось 2 сезона"},
                  {32, 0, "последний шанс — этим летом"},
                  {33, 6, "последний шанс — этим летом"}};
    data.career.challengeId = "small_nation";
    for (const auto& one : kCases) {
        data.player.ageYears = one.age;
        data.career.offseasonWeeksLeft = one.summerWeeks;
        EXPECT_EQ(Challenges::TimeLeft(*career.career, *ChallengeCatalog::Find("small_nation")),
                  one.left)
            << one.age;
    }
}
