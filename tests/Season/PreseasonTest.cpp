// Two friendlies, and what the coach makes of them.
#include "Season/PreseasonService.h"

#include <gtest/gtest.h>

#include "Records/Career.h"
#include "Season/FinishedSeason.h"

struct PreseasonTest : testing::Test {
    PreseasonTest() {
        career.season = 3;
        career.careerUid = "c1";
        career.clubId = "eng_b5";
        career.coach.name = "Vic Moor";
        career.rival.name = "Jon Adler";
    }
    float Play(int index, float impression) {
        const float added = PreseasonService::Preview(career, impression, config).added;
        PreseasonService::Record(career, index, impression, config);
        return added;
    }

    BalanceConfig config;
    CareerState career;
};

TEST_F(PreseasonTest, EachFriendlyIsPlayedOnceByAFitManWhoIsThere) {
    career.offseasonWeeksLeft = 4;
    EXPECT_FALSE(PreseasonService::FriendlyDue(career, false, false));
    career.offseasonWeeksLeft = 3;
    EXPECT_TRUE(PreseasonService::FriendlyDue(career, false, false));
    EXPECT_FALSE(PreseasonService::FriendlyDue(career, true, false));
    EXPECT_FALSE(PreseasonService::FriendlyDue(career, false, true));
    Play(0, 1);
    EXPECT_FALSE(PreseasonService::FriendlyDue(career, false, false));
    career.offseasonWeeksLeft = 2;
    EXPECT_TRUE(PreseasonService::FriendlyDue(career, false, false));
    career.offseasonWeeksLeft = 1;
    EXPECT_TRUE(PreseasonService::VerdictDue(career));
    ++career.season;
    EXPECT_FALSE(PreseasonService::VerdictDue(career)) << "that was last year";
}

TEST_F(PreseasonTest, EachSummerBeginsAnew) {
    for (const bool plays : {true, true, false, true}) {
        for (const int index : {0, 1}) {
            career.offseasonWeeksLeft = 3 - index;
            EXPECT_TRUE(PreseasonService::FriendlyDue(career, false, false)) << index;
            if (plays) {
                EXPECT_FLOAT_EQ(Play(index, 1), 1);
            }
        }
        career.offseasonWeeksLeft = 1;
        EXPECT_EQ(PreseasonService::VerdictDue(career), plays);
        career.preseasonVerdictShown = plays;
        PreseasonService::CloseCamp(career, config);
        EXPECT_EQ(PreseasonService::Bonus(career), plays ? 2 : 0);
        ++career.season;
    }
}

TEST_F(PreseasonTest, AnImpressionHasItsLimitAndFadesInEqualSteps) {
    EXPECT_FLOAT_EQ(PreseasonService::MatchImpression({9, 6, 3, 3}, config), 2.5f);
    EXPECT_FLOAT_EQ(PreseasonService::MatchImpression({6, 6, 0, 2}, config), -0.5f);
    EXPECT_FLOAT_EQ(Play(0, 2.5f), 2.5f);
    EXPECT_FLOAT_EQ(Play(1, 2.5f), 1.5f);
    EXPECT_FLOAT_EQ(PreseasonService::Bonus(career), 4);
    career.rival.preseason = 3;
    for (int left = config.friendlyFadeRounds - 1; left >= 0; --left) {
        PreseasonService::FadeRound(career);
        const float share =
            static_cast<float>(left) / static_cast<float>(config.friendlyFadeRounds);
        EXPECT_NEAR(PreseasonService::Bonus(career), 4 * share, 1e-5f);
        EXPECT_NEAR(career.rival.preseason, 3 * share, 1e-5f);
    }
}

TEST_F(PreseasonTest, AnotherCoachHasSeenNothing) {
    Play(0, 2);
    career.coach.name = "New Man";
    EXPECT_EQ(PreseasonService::Bonus(career), 0);
    EXPECT_FLOAT_EQ(Play(1, 1), 1);
    EXPECT_FLOAT_EQ(PreseasonService::Bonus(career), 1);
}

TEST_F(PreseasonTest, TheRivalsCampIsRolledOnceAndTheSameAfterAReload) {
    const CareerState saved = career;
    PreseasonService::CloseCamp(career, config);
    const float rolled = career.rival.preseason;
    EXPECT_TRUE(rolled >= config.rivalPreseasonMin && rolled <= config.rivalPreseasonMax);
    EXPECT_NE(rolled, 0);
    career.rival.preseason = 0;
    PreseasonService::CloseCamp(career, config);
    EXPECT_EQ(career.rival.preseason, 0);
    career = saved;
    PreseasonService::CloseCamp(career, config);
    EXPECT_EQ(career.rival.preseason, rolled);
}

TEST_F(PreseasonTest, FirstANeighbourThenABetterClubFromAbroad) {
    // Divisions begin at 84 and 70, and fall by 12.
    FinishedSeason season({SmallCountry("eng", {12, 12}), SmallCountry("esp", {12, 12}),
                           SmallCountry("jpn", {12, 12})});
    season.definition.countries[2].confederation = Confederation::Afc;
    const WorldContext ctx = season.Ctx();
    const auto opponent = [&](const char* club, int index, int seed) {
        return PreseasonService::PickOpponent(ctx, club, index, Random(seed));
    };
    for (int seed = 0; seed < 20; ++seed) {
        const std::string near = opponent("eng_b1", 0, seed);
        EXPECT_TRUE(near.starts_with("eng_a")) << near << " plays in the other division";
        EXPECT_LE(ctx.Strength(near) - ctx.Strength("eng_b1"), 5);
        const std::string far = opponent("eng_b5", 1, seed);
        EXPECT_TRUE(far.starts_with("esp_")) << far;
        const float gap = ctx.Strength(far) - ctx.Strength("eng_b5");
        EXPECT_TRUE(gap >= 3 && gap <= 8) << gap;
    }
    EXPECT_EQ(opponent("eng_a1", 1, 1), "esp_a1") << "nobody is better, so the best";
    EXPECT_EQ(opponent("nowhere", 0, 1), "");
}
