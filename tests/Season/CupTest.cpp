#include <gtest/gtest.h>

#include <set>

#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Season/CupService.h"
#include "Season/FinishedSeason.h"
#include "Season/KnockoutService.h"

static CupService::Ids Clubs(int count) {
    CupService::Ids ids;
    for (int i = 0; i < count; ++i)
        ids.push_back("c" + std::to_string(i + 1));
    return ids;
}

static void PlayOut(CupState& cup) {
    FinishedSeason season({SmallCountry("x", {20})});
    while (!cup.finished) {
        if (cup.inQualifyingRound)
            CupService::ResolveQualifying(cup, season.Ctx(), season.config, season.random);
        else if (cup.inLeaguePhase && CupService::LeaguePhaseFinished(cup))
            CupService::PromoteFromLeaguePhase(season.Ctx(), cup, 8, 16);
        else if (cup.inLeaguePhase)
            CupService::AdvanceLeaguePhaseRound(cup, season.Ctx(), season.config, season.random);
        else
            CupService::ResolveRound(&cup, season.Ctx(), season.config, season.random);
    }
}

// Who has lost a tie, and how often.
static std::map<std::string, int> Losers(const CupState& cup, size_t firstTie = 0) {
    std::map<std::string, int> losers;
    for (size_t i = firstTie; i < cup.history.size(); ++i)
        ++losers[cup.history[i].LoserId()];
    return losers;
}

TEST(Cup, EverybodyButItsWinnerLosesOnce) {
    Random random(1);
    for (const int late : {0, 4}) {
        CupState cup;
        ASSERT_TRUE(CupService::Create({.cupId = "cup_x",
                                        .countryId = "x",
                                        .clubIds = Clubs(40),
                                        .maxBracket = 32,
                                        .lateEntrants = Clubs(late),
                                        .twoLegSemi = true},
                                       random, cup));
        PlayOut(cup);
        auto losers = Losers(cup);
        ++losers[cup.winnerId];
        EXPECT_EQ(losers.size(), 40u);
        for (const auto& [club, times] : losers)
            EXPECT_EQ(times, 1) << club;
        EXPECT_TRUE(cup.ties.empty()) << "its final is history";
        EXPECT_TRUE(cup.lateEntrants.empty()) << "nobody is still to come";
        for (const CupTie& tie : cup.history)
            EXPECT_TRUE(tie.extraTime || !tie.HasPenaltyScore()) << "no kicks before it";
    }
}

TEST(Cup, APlaceInTheMainStageIsKeptUntilItIsLostThere) {
    Random random(1);
    CupState cup = CupService::CreateContinental({.cupId = "cup_champions",
                                                  .entrants = Clubs(54),
                                                  .directRule = true,
                                                  .directEntrants = Clubs(18)});
    ASSERT_TRUE(CupService::Open(&cup, 36, random).started);
    PlayOut(cup);
    ASSERT_TRUE(cup.leaguePhase);
    const auto& phase = cup.leaguePhase->clubIds;
    EXPECT_EQ(std::set(phase.begin(), phase.end()).size(), 36u);
    for (const std::string& club : Clubs(18))
        EXPECT_TRUE(Contains(phase, club)) << club;
    auto losers = Losers(cup, 18);  // since the qualifying
    ++losers[cup.winnerId];
    EXPECT_EQ(losers.size(), 24u);
    for (const auto& [club, times] : losers)
        EXPECT_EQ(times, 1) << club;
    EXPECT_TRUE(cup.directQualified.empty()) << "nobody waits any more";
}

TEST(Cup, TheFieldFillsABracket) {
    struct Case {
        int clubs, through, playing, rounds;
    };
    Random random(1);
    for (const Case& of :
         {Case{20, 12, 8, 5}, {16, 0, 16, 4}, {40, 24, 16, 6}, {65, 63, 2, 7}, {3, 1, 2, 2}}) {
        CupState cup;
        ASSERT_TRUE(CupService::Create(
            {.cupId = "cup_x", .countryId = "x", .clubIds = Clubs(of.clubs), .maxBracket = 32},
            random, cup));
        EXPECT_EQ(cup.directQualified.size(), static_cast<size_t>(of.through)) << of.clubs;
        EXPECT_EQ(cup.clubIds.size(), static_cast<size_t>(of.playing)) << of.clubs;
        EXPECT_EQ(cup.TotalRounds(), of.rounds) << of.clubs;
    }
    CupState cup;
    EXPECT_FALSE(CupService::Create({.cupId = "cup_x", .clubIds = Clubs(1)}, random, cup));
}

TEST(Cup, TheHerosShootoutDecidesALevelTie) {
    Random random(1);
    CupTie tie;
    tie.homeId = "them";
    tie.awayId = "us";
    tie.twoLegs = true;
    CupService::ApplyPlayerLeg(&tie, "us", {2, 1}, random);  // at our ground
    EXPECT_EQ(CupService::FirstLegFor(tie, "us").home, 2);
    CupService::ApplyPlayerLeg(&tie, "us", {1, 2, true, 4, 3}, random);
    EXPECT_EQ(tie.WinnerId(), "us");
    EXPECT_EQ(tie.awayPenalties, 4);
    EXPECT_EQ(tie.awayGoals, 4);
    EXPECT_EQ(CupService::Aggregate(tie).away, 3);
    CupService::ApplyPlayerLeg(&tie, "us", {0, 9}, random);  // it is over
    EXPECT_EQ(tie.WinnerId(), "us");

    CupTie single;
    single.homeId = "them";
    single.awayId = "us";
    CupService::ApplyPlayerLeg(&single, "us", {1, 1, true, 3, 5}, random);
    EXPECT_EQ(single.WinnerId(), "them");
    EXPECT_EQ(single.homePenalties, 5);
}

TEST(Cup, ContinentalFieldsAreCutToTheirSize) {
    struct Case {
        int entrants, groupSize, size;
        bool started;
        size_t cut, through, playing;
    };
    const Case cases[] = {{40, 0, 32, true, 0, 24, 16},
                          {70, 0, 32, true, 6, 0, 64},
                          {30, 4, 32, true, 2, 0, 28},
                          {7, 0, 32, false, 7, 0, 0},
                          {33, 0, 32, true, 0, 31, 2}};
    Random random(1);
    for (const Case& of : cases) {
        SCOPED_TRACE(of.entrants);
        CupState cup = CupService::CreateContinental(
            {.cupId = "cup_champions", .entrants = Clubs(of.entrants), .groupSize = of.groupSize});
        const auto opening = CupService::Open(&cup, of.size, random);
        EXPECT_EQ(opening.started, of.started);
        EXPECT_EQ(opening.cut.size(), of.cut);
        EXPECT_EQ(cup.directQualified.size(), of.through);
        EXPECT_EQ(cup.clubIds.size(), of.playing);
    }
}

TEST(Cup, TheLastOneLeavesOutNobodyWhoHasEarnedAPlace) {
    Random random(1);
    for (const bool last : {false, true}) {
        CupState cup = CupService::CreateContinental({.cupId = "cup_conference",
                                                      .entrants = Clubs(54),
                                                      .dropsToCupId = last ? "" : "cup_next",
                                                      .directRule = true,
                                                      .directEntrants = Clubs(21)});
        const auto opening = CupService::Open(&cup, 36, random);
        EXPECT_EQ(opening.cut.size(), last ? 0u : 3u);
        EXPECT_EQ(cup.directQualified, Clubs(last ? 18 : 21));
        EXPECT_EQ(cup.directQualified.size() + cup.clubIds.size() / 2, 36u);
    }
}

TEST(Cup, GroupsAndPhasesAreDrawnFairly) {
    CupState cup;
    cup.cupId = "cup_x";
    cup.groupSize = 4;
    cup.clubIds = Clubs(16);
    CupService::BuildGroups(cup, 2);
    ASSERT_EQ(cup.groups.size(), 4u);
    EXPECT_EQ(cup.groups[0].clubIds, (CupService::Ids{"c1", "c8", "c9", "c16"}));
    EXPECT_EQ(cup.groups[3].clubIds, (CupService::Ids{"c4", "c5", "c12", "c13"}));

    CupState phase;
    phase.clubIds = Clubs(36);
    CupService::BuildLeaguePhase(phase, 8);
    std::map<std::string, std::set<std::string>> opponents;
    for (const Fixture& fixture : phase.leaguePhase->fixtures) {
        opponents[fixture.homeId].insert(fixture.awayId);
        opponents[fixture.awayId].insert(fixture.homeId);
    }
    for (const auto& [club, met] : opponents)
        EXPECT_EQ(met.size(), 8u) << club;

    EXPECT_EQ(CupService::LeaguePhaseCut(36, 8, 16).playoff, 16);
    EXPECT_EQ(CupService::LeaguePhaseCut(20, 8, 16).direct, 8);
    EXPECT_EQ(CupService::LeaguePhaseCut(20, 8, 16).playoff, 0);
}

TEST(Cup, GroupsFillABracket) {
    struct Case {
        int clubs, bestThirds;
        size_t through;
        const char* firstMeets;  // the winner of the first group
    };
    for (const Case& of :
         {Case{16, 0, 8, "c5"}, {28, 0, 16, "c16"}, {20, 0, 8, "c8"}, {48, 8, 32, "c32"}}) {
        SCOPED_TRACE(of.clubs);
        CupState cup;
        cup.groupSize = 4;
        cup.advancePerGroup = 2;
        cup.advanceBestThirds = of.bestThirds;
        cup.clubIds = Clubs(of.clubs);
        CupService::BuildGroups(cup, 1);
        CupService::PromoteFromGroups(FinishedSeason({}).Ctx(), cup);
        ASSERT_EQ(cup.clubIds.size(), of.through);
        EXPECT_EQ(cup.clubIds[0], "c1");
        EXPECT_EQ(cup.clubIds[1], of.firstMeets);
        EXPECT_EQ(cup.ties.size(), of.through / 2);
        for (const CupTie& tie : cup.ties)
            for (const LeagueState& group : cup.groups)
                EXPECT_FALSE(Contains(group.clubIds, tie.homeId) &&
                             Contains(group.clubIds, tie.awayId))
                    << tie.homeId << " meets " << tie.awayId << " again";
    }
}

TEST(Shootout, EndsWhenItIsDecided) {
    KnockoutService::ShootoutRun run({.playerKick = 1, .playerHome = false, .playerName = "Hero"});
    for (int round = 0; round < 3; ++round) {
        run.ApplyPlayer(true);
        EXPECT_EQ(run.PlayerTurn(), round == 1);
        EXPECT_EQ(run.ApplyPlayer(false).byPlayer, round == 1);
        EXPECT_EQ(run.Finished(), round == 2);
    }
    Random random(5);
    for (int i = 0; i < 500; ++i) {
        const auto result = KnockoutService::Penalties(random);
        EXPECT_NE(result.home, result.away);
    }
}
