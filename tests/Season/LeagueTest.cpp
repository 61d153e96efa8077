#include "Season/LeagueService.h"

#include <gtest/gtest.h>

#include <set>

#include "Context/WorldContext.h"
#include "Data/BalanceConfig.h"
#include "Flow/SmallWorld.h"
#include "Platform/Random.h"
#include "Records/League.h"

using namespace LeagueService;

static WorldDef OneCountry(TieRule rule) {
    CountryDef country = SmallCountry("kor", {3, 3});
    country.tieRule = rule;
    return {{country}, {}, {}};
}

TEST(League, PairsEveryClubWithEveryOther) {
    struct Case {
        int clubs, circles, rounds, matches;
    };
    for (const Case& of : {Case{6, 2, 10, 30}, {5, 2, 10, 20}, {4, 1, 3, 6}, {1, 2, 2, 0}}) {
        std::vector<std::string> ids;
        for (int i = 0; i < of.clubs; ++i)
            ids.push_back(std::string(1, static_cast<char>('A' + i)));
        const LeagueState league = CreateSeason("league_eng_top", ids, of.circles);
        EXPECT_EQ(RoundsPerSeason(league), of.rounds);
        EXPECT_EQ(league.fixtures.size(), static_cast<size_t>(of.matches));
        std::set<std::pair<std::string, std::string>> pairs;
        std::set<std::pair<int, std::string>> busy;
        for (const Fixture& fixture : league.fixtures) {
            EXPECT_TRUE(pairs.insert({fixture.homeId, fixture.awayId}).second);
            EXPECT_TRUE(busy.insert({fixture.round, fixture.homeId}).second);
            EXPECT_TRUE(busy.insert({fixture.round, fixture.awayId}).second);
        }
    }
}

TEST(League, DrawsAnotherOrderOfMatchesEverySeason) {
    std::vector<std::string> ids;
    for (int i = 0; i < 10; ++i)
        ids.push_back(std::string(1, static_cast<char>('A' + i)));
    Random random(7);
    std::set<int> roundsOfTheBest;  // in which A receives B
    for (int season = 0; season < 20; ++season) {
        LeagueState league = CreateSeason("league_eng_top", ids, 2);
        DrawFixtures(league, random);
        EXPECT_EQ(league.clubIds, ids);
        std::set<std::pair<std::string, std::string>> pairs;
        for (const Fixture& fixture : league.fixtures) {
            EXPECT_TRUE(pairs.insert({fixture.homeId, fixture.awayId}).second);
            if (fixture.homeId == "A" && fixture.awayId == "B")
                roundsOfTheBest.insert(fixture.round);
        }
        EXPECT_EQ(pairs.size(), 90u);
    }
    EXPECT_GT(roundsOfTheBest.size(), 5u);
}

TEST(League, BreaksTiesByTheRulesOfTheCompetition) {
    const WorldDef world = OneCountry(TieRule::GoalsScored);
    const std::pair<const char*, TieRule> rules[] = {
        {"league_kor_top_z2", TieRule::GoalsScored},
        {"league_kor_d2", TieRule::GoalsScored},
        {"nt_world_q_f5_4_g1", TieRule::HeadToHead},
        {"nt_world_q_f5_5_g1", TieRule::GoalDifference},
        {"nt_copa_g1", TieRule::GoalDifference},
        {"nt_world_g3", TieRule::HeadToHead},
        {"cup_champions_phase", TieRule::GoalDifference},
        {"nl_uefa_3_A_1", TieRule::HeadToHead},
        {"", TieRule::GoalDifference}};
    for (const auto& [id, rule] : rules)
        EXPECT_EQ(RuleOf({&world, nullptr}, id), rule) << id;

    ClubStanding scorer{"scorer", 10, 3, 1, 6, 20, 18, 10}, guard{"guard", 10, 3, 1, 6, 10, 2, 10};
    EXPECT_EQ(Sort({scorer, guard}, TieRule::GoalsScored)[0].clubId, "scorer");
    EXPECT_EQ(Sort({scorer, guard}, TieRule::GoalDifference)[0].clubId, "guard");
}

TEST(League, LevelClubsAreOrderedByTheirOwnMatchesOnceAllArePlayed) {
    const WorldDef world = OneCountry(TieRule::HeadToHead);
    const WorldContext ctx{&world, nullptr};
    LeagueState league = CreateSeason("league_kor_top", {"a", "b", "c"}, 2);
    const auto play = [&](const char* home, const char* away, int homeGoals, int awayGoals) {
        for (Fixture& fixture : league.fixtures)
            if (fixture.homeId == home && fixture.awayId == away)
                ApplyResult(league, fixture, homeGoals, awayGoals);
    };
    play("a", "b", 1, 0);
    play("a", "c", 0, 1);
    play("b", "c", 9, 0);
    EXPECT_EQ(SortedTable(ctx, league)[0].clubId, "b");  // by goals, until the second match
    play("b", "a", 0, 0);
    play("c", "a", 4, 4);
    play("c", "b", 2, 1);
    // a has 5 points, b 4, c 7.
    EXPECT_EQ(SortedTable(ctx, league)[0].clubId, "c");
    EXPECT_EQ(PositionOf(ctx, league, "b"), 3);
}

TEST(League, SimulatedScoresFollowTheStrengths) {
    const BalanceConfig config;
    Random random(1);
    int weak = 0, strong = 0, none = 0;
    constexpr int kMatches = 20'000;
    for (int i = 0; i < kMatches; ++i) {
        weak += SampleScore(50, 70, config, random);
        strong += SampleScore(70, 50, config, random);
        const int floor = SampleScore(0, 90, config, random);
        none += floor == 0;
        EXPECT_LE(floor, 7);
    }
    EXPECT_NEAR(weak / double(kMatches), 1.25 / 2.71828, 0.03);
    EXPECT_NEAR(strong / double(kMatches), 2.7, 0.05);
    EXPECT_NEAR(none / double(kMatches), 0.70, 0.02);
}
