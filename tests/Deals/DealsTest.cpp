// What clubs pay, what they hold back, and with what a career begins.
#include <algorithm>

#include "Data/Content.h"
#include "Deals/DemandService.h"
#include "Deals/DemandSet.h"
#include "Deals/StartOffersService.h"
#include "Deals/WageService.h"
#include "Flow/ShippedContent.h"
#include "Hero/HeroFixture.h"
#include "Life/WageDelayService.h"
#include "Match/MatchResult.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"
#include "Records/Demands.h"
#include "World/PlayerValueService.h"

TEST_F(HeroTest, AClubInNeedPaysLaterButPaysAll) {
    WageDelayService::Defer(career);
    for (int week = 1; week < 4; ++week)
        EXPECT_EQ(WageDelayService::WeekWage(career), 0) << week;
    EXPECT_EQ(WageDelayService::WeekWage(career), 4 * career.wagePerWeek);
    EXPECT_EQ(WageDelayService::WeekWage(career), career.wagePerWeek);
    WageDelayService::Defer(career);
    WageDelayService::WeekWage(career);
    EXPECT_EQ(WageDelayService::Release(career), career.wagePerWeek) << "he leaves";
    EXPECT_EQ(WageDelayService::WeekWage(career), career.wagePerWeek);
}

TEST_F(HeroTest, WagesRiseWithTheClubAndTheName) {
    const auto weekly = [&](float strength, float appeal) {
        return WageService::Weekly(strength, {appeal, 1, 1}, config);
    };
    EXPECT_LT(weekly(45, 50), weekly(60, 50));
    EXPECT_LT(weekly(60, 50), weekly(60, 400));
    EXPECT_GT(weekly(30, 0), 0);
    EXPECT_EQ(weekly(79, 79), 80'000);
    EXPECT_EQ(weekly(72.5f, 72.5f), 40'000);
    EXPECT_EQ(weekly(72.5f, 30), 18'000) << "a nobody gets 45 %";
    for (const auto& [wage, rounded] : {std::pair{999, 1'000},
                                        {4'950, 5'000},
                                        {19'749, 19'500},
                                        {99'500, 100'000},
                                        {102'499, 100'000}})
        EXPECT_EQ(WageService::Round(wage), rounded);
}

TEST_F(HeroTest, AYoungForwardIsWorthMoreThanAnOldDefender) {
    EXPECT_GT(PlayerValueService::ValueOf(75, 22, "st", config),
              PlayerValueService::ValueOf(75, 33, "cb", config));
    EXPECT_EQ(PlayerValueService::Round2(123'456), 120'000);
}

TEST_F(HeroTest, EverybodyBeginsWithAnOfferThatHeCanTake) {
    const Content& content = ShippedContent();
    for (const OriginDef& origin : content.origins)
        for (const char* country : {"eng", "bra", "kor"}) {
            SCOPED_TRACE(origin.id + " in " + country);
            const auto offers = StartOffersService::Build(content.world, country, {&origin, 42},
                                                          content.balance, random);
            ASSERT_FALSE(offers.empty());
            EXPECT_EQ(std::count_if(offers.begin(), offers.end(),
                                    [](const auto& offer) { return offer.ownClub; }),
                      origin.startOfferOwnClub);
            for (size_t i = 1; i < offers.size(); ++i) {
                EXPECT_LE(offers[i - 1].clubStrength, offers[i].clubStrength);
                EXPECT_NE(offers[i - 1].clubId, offers[i].clubId);
            }
            for (const auto& offer : offers) {
                EXPECT_GT(offer.wagePerWeek, 0);
                EXPECT_GT(offer.goalBonus, 0);
                EXPECT_NE(content.world.TryGetClub(offer.clubId), nullptr);
            }
        }
}

TEST_F(HeroTest, AClubIsNeverAskedForACupRoundThatLiesBehindIt) {
    DemandContext season;
    season.inCup = true;
    season.cupRoundsAhead = 6;
    season.seasonMatches = 38;
    int asked = 0;
    for (int seed = 0; seed < 200; ++seed)
        for (const int behind : {0, 2}) {
            season.cupRoundsBehind = behind;
            Random random(seed);
            for (const DemandTask& task : DemandSet::Build(DemandLevel::Leader, {60, 60, &striker},
                                                           season, {}, random, config)) {
                if (task.kind != DemandTaskKind::CupRound) continue;
                EXPECT_FLOAT_EQ(task.bar, static_cast<float>(behind + 3));
                ++asked;
            }
        }
    EXPECT_GT(asked, 0);
}

TEST_F(HeroTest, NobodyWhoComesTooLateForTheVoteIsAskedToDoWellInIt) {
    DemandContext season;
    season.seasonMatches = 18;
    for (const bool inTime : {true, false}) {
        int asked = 0;
        for (int seed = 0; seed < 100; ++seed) {
            Random random(seed);
            for (const DemandTask& task : DemandSet::Build(
                     DemandLevel::Leader, {60, 60, &striker, inTime}, season, {}, random, config))
                asked += task.kind == DemandTaskKind::SeasonRanking;
        }
        EXPECT_EQ(asked > 0, inTime);
    }
}

TEST_F(HeroTest, NobodyIsAskedToScoreInEachMatch) {
    DemandContext season;
    season.seasonMatches = 38;
    int asked = 0;
    for (int seed = 0; seed < 200; ++seed) {
        Random random(seed);
        for (const DemandTask& task :
             DemandSet::Build(DemandLevel::Leader, {80, 60, &striker}, season, {}, random,
                              ShippedContent().balance)) {
            if (task.kind != DemandTaskKind::ScoringMatches) continue;
            EXPECT_LT(task.bar, 34);
            ++asked;
        }
    }
    EXPECT_GT(asked, 0);
}

TEST_F(HeroTest, NothingHardIsAskedOfWhoeverHardlyPlays) {
    DemandContext season;
    season.seasonMatches = 38;
    for (const DemandLevel level : {DemandLevel::Rotation, DemandLevel::Leader}) {
        int hard = 0;
        for (int seed = 0; seed < 20; ++seed) {
            Random random(seed);
            for (const DemandTask& task :
                 DemandSet::Build(level, {60, 60, &striker}, season, {}, random, config))
                hard += task.difficulty == DemandDifficulty::Hard;
        }
        EXPECT_EQ(hard > 0, level == DemandLevel::Leader);
    }
}

TEST_F(HeroTest, AClubKeepsTheBestPlayerOfItsDivisionWhateverHisTasks) {
    int trustLeft[] = {0, 0, 0};
    for (const int place : {1, 2}) {
        CareerState career;
        career.coachTrust = 50;
        career.demand.setSeason = 1;
        career.demand.tally.matches = 30;
        career.demand.matchesAhead = 30;
        for (const auto kind :
             {DemandTaskKind::Goals, DemandTaskKind::Tackles, DemandTaskKind::Minutes})
            career.demand.tasks.push_back({.kind = kind, .bar = 9000});
        const int trust = career.coachTrust, reputation = career.reputationLegacy;
        DemandService::JudgeSeason(career, {.rankingPlace = place}, config);
        EXPECT_EQ(career.demand.lastVerdict,
                  place == 1 ? DemandVerdict::Fine : DemandVerdict::Empty);
        EXPECT_LE(career.coachTrust, trust);
        EXPECT_EQ(career.reputationLegacy, reputation) << "it brings him nothing more";
        trustLeft[place] = career.coachTrust;
    }
    EXPECT_GT(trustLeft[1], trustLeft[2]);
}

TEST_F(HeroTest, NoClubIsHappyToGoDownOrWithSomebodyWhoHardlyPlayed) {
    struct Year {
        int matches;
        bool relegated, praised;
    };
    for (const auto& [matches, relegated, praised] :
         {Year{30, false, true}, Year{30, true, false}, Year{7, false, false}}) {
        CareerState career;
        career.demand.setSeason = 1;
        career.demand.tally.matches = matches;
        career.demand.tasks = {
            {.kind = DemandTaskKind::Goals, .bar = 5, .status = DemandTaskStatus::Done}};
        const int trust = career.coachTrust, reputation = career.reputationLegacy;
        DemandService::JudgeSeason(career, {.relegated = relegated}, config);
        EXPECT_EQ(career.demand.lastVerdict,
                  praised ? DemandVerdict::Excellent : DemandVerdict::Fine);
        EXPECT_EQ(career.coachTrust > trust, praised);
        EXPECT_EQ(career.reputationLegacy > reputation, praised);
    }
}

TEST_F(HeroTest, ATaskIsDroppedOnlyOnceTheMatchesLeftCannotBringIt) {
    CareerState career;
    career.demand.tasks = {{.kind = DemandTaskKind::Goals, .bar = 10},
                           {.kind = DemandTaskKind::Tackles, .bar = 24}};
    EXPECT_TRUE(DemandService::WaiveUnreachable(career, 10).empty());
    const auto dropped = DemandService::WaiveUnreachable(career, 3);
    ASSERT_EQ(dropped.size(), 1u) << "three matches may well bring 24 tackles";
    EXPECT_EQ(dropped[0].kind, DemandTaskKind::Goals);
}

TEST_F(HeroTest, InWinterWhatHeHasDoneSpeaksForHim) {
    career.demand.tally.matches = 20;
    career.demand.tasks = {
        {.kind = DemandTaskKind::Goals, .bar = 5, .status = DemandTaskStatus::Done},
        {.kind = DemandTaskKind::Tackles, .bar = 40}};
    EXPECT_FALSE(DemandService::WinterCut(career, 0.5f, config)) << "only half of it is left";
    career.demand.tasks[0].status = DemandTaskStatus::Open;
    EXPECT_TRUE(DemandService::WinterCut(career, 0.5f, config));
    EXPECT_TRUE(career.demand.rivalOwed);

    career.demand.rivalOwed = false;
    career.demand.tasks = {{.kind = DemandTaskKind::OvrGrowth, .bar = 1}};
    EXPECT_FALSE(DemandService::WinterCut(career, 0.5f, config)) << "one point can't be halved";

    config.demandWinterCutShare = ShippedContent().balance.demandWinterCutShare;
    career.demand.tasks = {{.kind = DemandTaskKind::Goals, .bar = 12}};
    career.demand.tally.goals = 4;
    EXPECT_TRUE(DemandService::WinterCut(career, 0.5f, config)) << "a third of it by midseason";
}

TEST_F(HeroTest, ARatingIsAskedForInTenthsAndReachedAsHeReadsIt) {
    DemandContext season;
    season.seasonMatches = 38;
    int asked = 0;
    for (int seed = 0; seed < 200; ++seed) {
        Random random(seed);
        const DemandSet::Player player{50 + seed % 40, 60, &striker};
        for (const DemandTask& task :
             DemandSet::Build(DemandLevel::Leader, player, season, {}, random, config)) {
            if (task.kind != DemandTaskKind::Rating && task.kind != DemandTaskKind::NoBadMatch)
                continue;
            EXPECT_EQ(task.bar, RoundToTenth(task.bar));
            ++asked;
        }
    }
    EXPECT_GT(asked, 0);

    career.demand.setSeason = 1;
    career.demand.tasks = {{.kind = DemandTaskKind::Rating, .bar = 7.1f}};
    for (int match = 0; match < 33; ++match)  // the sum is a hair less than 33 times as much
        career.demand.tally.ratingSum += 7.1f;
    career.demand.tally.matches = 33;
    DemandService::JudgeSeason(career, {}, config);
    EXPECT_EQ(career.demand.tasks[0].status, DemandTaskStatus::Done);
}

TEST_F(HeroTest, ATaskIsDoneOnceAndTheNextSetBeginsFromNothing) {
    MatchResult match;
    match.playerGoals = 1;
    match.minutes = 90;
    const std::vector<DemandTask> tasks = {{.kind = DemandTaskKind::Goals, .bar = 2},
                                           {.kind = DemandTaskKind::Matches, .bar = 1}};
    DemandService::Issue(career, tasks, 38, 60);
    for (const auto done : {DemandTaskKind::Matches, DemandTaskKind::Goals}) {
        DemandService::RecordMatch(career, match);
        const auto earned = DemandService::CloseEarned(career, config);
        ASSERT_EQ(earned.size(), 1u);
        EXPECT_EQ(earned[0]->kind, done);
        ++career.week;
    }
    EXPECT_EQ(DemandService::Highlight(career, {}, config)->kind, DemandTaskKind::Goals)
        << "the latest, when all are done";
    DemandService::Issue(career, tasks, 38, 60);
    EXPECT_TRUE(DemandService::CloseEarned(career, config).empty());
}

TEST_F(HeroTest, APoorSeasonBringsHimOneRivalAndNotASecond) {
    for (const bool cameInWinter : {false, true}) {
        career.demand = {};
        career.demand.setSeason = career.season;
        career.demand.tally.matches = 30;
        career.demand.tasks = {{.kind = DemandTaskKind::Goals, .bar = 20}};
        if (cameInWinter) DemandService::RivalTaken(career);
        DemandService::JudgeSeason(career, {}, config);
        ASSERT_TRUE(DemandService::BlocksRenewal(career));
        EXPECT_EQ(career.demand.rivalOwed, !cameInWinter);
    }
}

TEST_F(HeroTest, TheTaskToWatchIsOneThatCanStillBeMet) {
    career.demand.matchesAhead = 30;
    career.demand.tally.matches = 10;
    career.demand.tasks = {{.kind = DemandTaskKind::Matches, .bar = 20},
                           {.kind = DemandTaskKind::Discipline, .bar = 11}};
    career.demand.yellow = 9;
    const auto shown = [&](std::optional<int> matchesLeft, bool cup = true) {
        return DemandService::Highlight(career, {matchesLeft, cup}, config) -
               career.demand.tasks.data();
    };
    EXPECT_EQ(shown({}), 1);
    career.demand.sentOff = 1;
    EXPECT_EQ(shown({}), 0);
    career.demand.tally.ratingSum = 60;  // 6.0 on average: 8.0 in ten more matches
    career.demand.tasks[1] = {.kind = DemandTaskKind::Rating, .bar = 7};
    EXPECT_EQ(shown({}), 1) << "the nearest";
    EXPECT_EQ(shown(4), 1);
    career.demand.tasks[1].bar = 9.5f;
    EXPECT_EQ(shown({}), 1) << "a cup may bring any number";
    EXPECT_EQ(shown(10), 0);
    career.demand.tasks.push_back({.kind = DemandTaskKind::Goals, .bar = 9});
    EXPECT_EQ(shown(9), 2) << "goals can all come in one match";
    career.demand.tasks = {{.kind = DemandTaskKind::Goals, .bar = 9},
                           {.kind = DemandTaskKind::CupRound, .bar = 3}};
    career.demand.cupRoundReached = 2;
    EXPECT_EQ(shown({}), 1);
    EXPECT_EQ(shown({}, false), 0) << "knocked out";
    career.demand.tasks[1] = {.kind = DemandTaskKind::NationalCaps, .bar = 3};
    career.demand.nationalCaps = 1;
    for (const int ofCountry : {1, 2})
        EXPECT_EQ(DemandService::Highlight(career, {.ofCountry = ofCountry}, config)->kind ==
                      DemandTaskKind::NationalCaps,
                  ofCountry == 2);
}
