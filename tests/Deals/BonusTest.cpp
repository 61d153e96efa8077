// The bonuses of a contract: which ones a club offers, what they cost him, and when they pay.
#include <set>

#include "Deals/ContractValueService.h"
#include "Deals/RoleBonusCatalog.h"
#include "Deals/RoleBonusService.h"
#include "Deals/SeasonBonusService.h"
#include "Deals/TeamBonusService.h"
#include "Hero/HeroFixture.h"
#include "Match/MatchResult.h"
#include "Records/Clubs.h"
#include "Records/League.h"

static ContractOffer Offer(ClubPayStyle style) {
    ContractOffer offer;
    offer.seasons = 3;
    offer.wagePerWeek = offer.baseWage = 10'000;
    offer.goalBonus = 2'500;
    offer.expGoals = 12;
    offer.expAssists = 5;
    offer.expMatches = offer.expMatchShare = 30;
    offer.expMatchShare = 0.8f;
    offer.payStyle = style;
    return offer;
}

static MatchResult Played(int teamScore, int opponentScore) {
    MatchResult result;
    result.teamScore = teamScore;
    result.opponentScore = opponentScore;
    result.minutes = 90;
    result.rating = 6;
    return result;
}

TEST(RoleBonus, IsPaidForWhatItSays) {
    MatchResult match = Played(3, 0);
    match.playerGoals = 2;
    match.playerAssists = 1;
    match.penaltyGoals = 2;
    match.rating = 7.5f;
    match.axis.tackles = match.axis.interceptions = 1;
    struct Row {
        BonusKind kind;
        int hits;
    };
    for (const Row& row : {Row{BonusKind::Brace, 1},
                           {BonusKind::Penalty, 2},
                           {BonusKind::GoalAndAssist, 1},
                           {BonusKind::CleanSheet, 1},
                           {BonusKind::Tackles, 1},
                           {BonusKind::Duels, 0},
                           {BonusKind::Rating, 1},
                           {BonusKind::TeamWin, 0}})
        EXPECT_EQ(RoleBonusService::Hits(
                      {row.kind, 100, RoleBonusCatalog::DefaultThreshold(row.kind)}, match),
                  row.hits)
            << static_cast<int>(row.kind);
    match.minutes = 0;
    match.rating = 9;
    EXPECT_EQ(RoleBonusService::Hits({BonusKind::Rating, 100, 75}, match), 0);
    EXPECT_EQ(RoleBonusService::Hits({BonusKind::CleanSheet, 100, 0}, match), 0);
}

TEST(RoleBonus, TheWinningGoalIsTheOneThatWasNotAnswered) {
    MatchResult match = Played(3, 2);
    const auto hits = [&](std::initializer_list<bool> byHim) {
        match.goalMarks = {{5, false}, {80, false}};
        for (bool his : byHim)
            match.goalMarks.push_back({50, true, his});
        return RoleBonusService::Hits({BonusKind::WinningGoal}, match);
    };
    EXPECT_EQ(hits({false, false, true}), 1);
    EXPECT_EQ(hits({true, true, false}), 0);
    match.teamScore = 2;
    EXPECT_EQ(hits({true, true}), 0);
}

TEST_F(HeroTest, ItsBonusesAreWorthWhatAScorerWouldEarn) {
    for (const char* position : {"st", "cm", "cb", "defensive_mid"})
        for (ClubPayStyle style :
             {ClubPayStyle::Balanced, ClubPayStyle::WageHeavy, ClubPayStyle::BonusHeavy}) {
            SCOPED_TRACE(position);
            striker.id = position;
            striker.goalsOutput = position == std::string("st") ? 1.0f : 0.4f;
            ContractOffer offer = Offer(style);
            offer.expGoals *= striker.goalsOutput;
            const double target = 12 * 3 * 2'500 * 1.24;
            RoleBonusService::Build(offer, &striker, "eng_b1", 4, config);
            double worth = ContractValueService::ItemValue(TalkItem::GoalBonus, offer.goalBonus,
                                                           offer, config) +
                           ContractValueService::ItemValue(TalkItem::AssistBonus, offer.assistBonus,
                                                           offer, config);
            for (const BonusClause& clause : offer.clauses) {
                EXPECT_GE(clause.amount, 1);
                worth += ContractValueService::Expected(clause, offer, config);
            }
            EXPECT_NEAR(worth, target, target / 100);
            EXPECT_LE(offer.clauses.size(), 3u);
            ContractOffer again = Offer(style);
            again.expGoals *= striker.goalsOutput;
            RoleBonusService::Build(again, &striker, "eng_b1", 4, config);
            EXPECT_EQ(again.clauses.size(), offer.clauses.size()) << "the same all season";
        }
}

TEST_F(HeroTest, NoContractHasTheSameBonusTwice) {
    for (int club = 0; club < 40; ++club) {
        ContractOffer offer = Offer(ClubPayStyle::BonusHeavy);
        RoleBonusService::Build(offer, &striker, "club" + std::to_string(club), 3, config);
        std::set<BonusKind> kinds;
        for (const BonusClause& clause : offer.clauses)
            EXPECT_TRUE(kinds.insert(clause.kind).second) << club;
    }
}

TEST_F(HeroTest, WhatTheTeamEarnsHimCostsHimAsMuchOfHisWage) {
    int built = 0;
    for (int club = 0; club < 40; ++club) {
        ContractOffer offer = Offer(ClubPayStyle::BonusHeavy);
        TeamBonusService::Build(offer, {club % 20 + 1, 20, ClubFinanceLevel::Normal, 0.15f, 5},
                                "st", "club" + std::to_string(club), 3, config);
        double worth = 0;
        for (const BonusClause& clause : offer.clauses) {
            worth += ContractValueService::Expected(clause, offer, config);
            if (clause.kind == BonusKind::SeasonTarget) {
                EXPECT_NEAR(clause.threshold, offer.expGoals, 6) << "he can reach it";
            }
        }
        const auto paid = static_cast<double>(10'000 - offer.wagePerWeek) * 40 * 3;
        EXPECT_NEAR(worth, paid, 1'500) << club;
        EXPECT_GE(offer.wagePerWeek, 6'000);
        EXPECT_EQ(TeamBonusService::WageCut(offer, config), 10'000 - offer.wagePerWeek);
        built += static_cast<int>(offer.clauses.size());
    }
    EXPECT_GE(built, 60);
    ContractOffer loan = Offer(ClubPayStyle::BonusHeavy);
    loan.isLoan = true;
    TeamBonusService::Build(loan, {}, "st", "club", 3, config);
    EXPECT_TRUE(loan.clauses.empty());
}

TEST_F(HeroTest, TheTeamPaysOnThePitchAndOnTheBench) {
    career.clauses = {{BonusKind::TeamWin, 1'000},
                      {BonusKind::LeaguePoints, 100},
                      {BonusKind::Started, 10},
                      {BonusKind::UnusedSub, 1}};
    const MatchResult won = Played(2, 1);
    MatchResult shootOut = Played(1, 1);
    shootOut.penalties = true;
    shootOut.penaltiesFor = 5;
    shootOut.penaltiesAgainst = 4;
    EXPECT_EQ(TeamBonusService::MatchMoney({won, true, true}, career), 1'310);
    EXPECT_EQ(TeamBonusService::HitTitles({won, true, true}, career).size(), 3u);
    EXPECT_EQ(TeamBonusService::MatchMoney({won, false, false}, career), 1'000);
    EXPECT_EQ(TeamBonusService::MatchMoney({shootOut, false, true}, career), 1'010);
    std::vector<std::string> titles;
    EXPECT_EQ(TeamBonusService::UnusedSubMoney(career, titles), 1);
    EXPECT_EQ(TeamBonusService::LeaguePointsMoney(career, 2, 2, titles), 100);
    EXPECT_EQ(titles.size(), 2u);

    LeagueState league;
    Fixture& fixture = league.fixtures.emplace_back();
    fixture.round = 7;
    fixture.homeId = career.clubId;
    TeamBonusService::HoldBenchPoints(career, &fixture);
    EXPECT_FALSE(TeamBonusService::TakeBenchPointsFixture(career, &league)) << "not played yet";
    fixture.played = true;
    EXPECT_TRUE(TeamBonusService::TakeBenchPointsFixture(career, &league));
    EXPECT_FALSE(TeamBonusService::TakeBenchPointsFixture(career, &league)) << "paid once";
    TeamBonusService::HoldBenchPoints(career, &fixture);
    career.clubId = "eng_a2";
    EXPECT_FALSE(TeamBonusService::TakeBenchPointsFixture(career, &league)) << "he has moved";
}

TEST_F(HeroTest, ARaiseComesOnceAndItsWayIsAsLongAsTheContract) {
    career.clauses = {{BonusKind::StartsRaise, 500, 3}, {BonusKind::CapsRaise, 700, 1}};
    const MatchResult match = Played(1, 1);
    EXPECT_TRUE(SeasonBonusService::CountMatch(career, match, false, "st").empty());
    int raises = 0;
    for (int start = 1; start <= 5; ++start)
        raises += !SeasonBonusService::CountMatch(career, match, true, "st").empty();
    EXPECT_EQ(raises, 1);
    EXPECT_FALSE(SeasonBonusService::CountCap(career).empty());
    EXPECT_TRUE(SeasonBonusService::CountCap(career).empty());
    EXPECT_EQ(career.wagePerWeek, 16'000 + 500 + 700);

    ContractOffer offer = Offer(ClubPayStyle::Balanced);
    offer.clauses = {{BonusKind::StartsRaise, 500, 45}, {BonusKind::StartsRaise, 500, 8}};
    TeamBonusService::RescaleRaises(offer, 3, 1);
    EXPECT_EQ(offer.clauses[0].threshold, 15);
    EXPECT_EQ(offer.clauses[1].threshold, 5);
}

TEST_F(HeroTest, ASeasonPaysForItsPlaceUnlessHeCameInWinter) {
    const auto paid = [&](SeasonBonusService::Season season) {
        std::vector<std::string> titles;
        return SeasonBonusService::SeasonMoney(career, season, titles);
    };
    career.clauses = {{BonusKind::Survival, 1},
                      {BonusKind::Europe, 10},
                      {BonusKind::Place, 100, 6},
                      {BonusKind::SeasonTarget, 1'000, 2},
                      {BonusKind::TeamWin, 10'000}};
    MatchResult match = Played(2, 0);
    match.playerGoals = 2;
    SeasonBonusService::CountMatch(career, match, false, "st");
    EXPECT_EQ(paid({6, false, true}), 1'111);
    EXPECT_EQ(paid({7, true, false}), 0) << "his goals count anew";
    EXPECT_EQ(paid({0, false, false}), 1) << "no place at all";
    SeasonBonusService::ResetForContract(career, false, true);
    EXPECT_EQ(paid({1, false, true}), 0);
    EXPECT_EQ(paid({1, false, true}), 111);
}

TEST_F(HeroTest, ANewContractCountsTheWholeSeasonAtItsClub) {
    MatchResult match = Played(2, 0);
    match.playerGoals = 2;
    SeasonBonusService::CountMatch(career, match, false, "st");
    SeasonBonusService::ResetForContract(career, true, true);
    career.clauses = {{BonusKind::SeasonTarget, 1'000, 2}};
    std::vector<std::string> titles;
    EXPECT_EQ(SeasonBonusService::SeasonMoney(career, {}, titles), 1'000);
    SeasonBonusService::CountMatch(career, match, false, "st");
    SeasonBonusService::ResetForContract(career, false, false);
    EXPECT_EQ(SeasonBonusService::SeasonMoney(career, {}, titles), 0) << "goals for another club";
}
