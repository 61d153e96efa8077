// What a contract is worth, and what becomes of it with the seasons and on loan.
#include "Deals/ContractClauseService.h"
#include "Deals/ContractValueService.h"
#include "Deals/DemandService.h"
#include "Deals/LoanBuyoutService.h"
#include "Deals/LoanContractService.h"
#include "Hero/HeroFixture.h"
#include "Hero/SquadService.h"
#include "Platform/Json.h"
#include "Season/SeasonService.h"

using namespace ContractValueService;

static ContractOffer Offer(int seasons = 3) {
    ContractOffer offer;
    offer.seasons = seasons;
    offer.wagePerWeek = offer.baseWage = 10'000;
    offer.goalBonus = 2'500;
    offer.expGoals = 12;
    offer.expMatches = 30;
    offer.playerAge = 26;
    return offer;
}

TEST_F(HeroTest, AClubExpectsMoreOfABetterMan) {
    const auto expect = [&](int ovr, int rank) {
        return Expect({ovr, 60, &striker}, 38, rank, config);
    };
    EXPECT_FLOAT_EQ(expect(75, 1).playShare, 0.9f);
    EXPECT_FLOAT_EQ(expect(40, 1).playShare, 0.05f);
    EXPECT_FLOAT_EQ(expect(75, 1).matches, 0.8f * 38);
    EXPECT_GT(expect(62, 1).goals, expect(58, 1).goals);
    EXPECT_FLOAT_EQ(expect(60, 1).trophies, 0.4f);
    EXPECT_FLOAT_EQ(expect(60, 0).trophies, 0.05f);

    const auto over = [&](int levels) {
        ContractOffer offer = Offer();
        ExpectStage2(offer, {60 + levels, 60, &striker}, config);
        return offer;
    };
    EXPECT_GT(over(5).expAssists, over(0).expAssists);
    EXPECT_FLOAT_EQ(over(0).expAwardUnits, 0);
    EXPECT_FLOAT_EQ(over(10).expAwardUnits, 0.15f);
    EXPECT_FLOAT_EQ(over(30).expAwardUnits, 0.3f);
}

TEST_F(HeroTest, WhoPaysInBonusesPaysAsMuch) {
    const auto worth = [&](const ContractOffer& offer) {
        return ItemValue(TalkItem::Wage, offer.wagePerWeek, offer, config) +
               ItemValue(TalkItem::GoalBonus, offer.goalBonus, offer, config) +
               ItemValue(TalkItem::MatchBonus, offer.matchBonus, offer, config);
    };
    for (ClubPayStyle style : {ClubPayStyle::WageHeavy, ClubPayStyle::BonusHeavy}) {
        ContractOffer offer = Offer();
        ApplyStyle(offer, style, config);
        EXPECT_EQ(offer.wagePerWeek > 10'000, style == ClubPayStyle::WageHeavy);
        EXPECT_NEAR(worth(offer), worth(Offer()), 40 * 3) << "a unit of weekly wage";
    }
    int wages = 0, bonuses = 0;
    for (int seed = 0; seed < 200; ++seed) {
        wages += StyleFor(85, 1.5f, seed) == ClubPayStyle::WageHeavy;
        bonuses += StyleFor(85, 1.5f, seed) == ClubPayStyle::BonusHeavy;
    }
    EXPECT_GT(wages, 3 * bonuses) << "the rich pay wages";
}

TEST_F(HeroTest, EveryAskHasItsPrice) {
    ContractOffer offer = Offer();
    offer.releaseValueRef = 10'000'000;
    offer.releaseOpening = 25'000'000;
    struct Row {
        TalkItem item;
        int64_t asked;
        double cost;
    };
    for (const Row& row : {Row{TalkItem::Wage, 11'000, 1'000 * 40 * 3},
                           {TalkItem::Wage, 9'000, -1'000 * 40 * 3 * 0.8},
                           {TalkItem::Seasons, 4, -10'000 * 2 * 0.8},  // the young bind themselves
                           {TalkItem::Seasons, 2, 10'000 * 2},
                           {TalkItem::Demand, -1, 5 * 15'000},
                           {TalkItem::Demand, 1, -4 * 15'000},
                           {TalkItem::Release, 25'000'000, 0},
                           {TalkItem::Release, 0, 1'000'000},
                           {TalkItem::Release, 10'000'000, 1'200'000},
                           {TalkItem::Release, 1'000'000, 1'200'000},  // not below the floor
                           {TalkItem::Release, 40'000'000, -960'000},
                           {TalkItem::Clause3, 500, 0}})
        EXPECT_NEAR(Delta(row.item, row.asked, offer, config), row.cost, 1)
            << static_cast<int>(row.item) << " " << row.asked;
    offer.playerAge = 27;
    EXPECT_GT(Delta(TalkItem::Seasons, 4, offer, config), 0);
    EXPECT_EQ(WageFloor(1'000, config), 600);
    EXPECT_EQ(WageFloor(0, config), 1);
}

TEST_F(HeroTest, AClubPromisesOnlyARoleThatItCanKeep) {
    using SquadService::Outlook;
    ContractOffer offer = Offer();
    offer.expPlayShare = 0.62f;
    offer.expRelegation = 0.35f;
    ApplyClubClauses(offer, Outlook::Starter, config);
    EXPECT_EQ(offer.role, RolePromise::Regular);
    EXPECT_TRUE(offer.relegationCut);
    ApplyClubClauses(offer, Outlook::Contested, config);
    EXPECT_EQ(offer.role, RolePromise::Rotation);
    ApplyClubClauses(offer, Outlook::Bench, config);
    EXPECT_EQ(offer.role, RolePromise::None);
}

TEST_F(HeroTest, ANewSeasonChangesTheWageByItsClauses) {
    using SeasonService::ClubMove;
    struct Row {
        ClubMove move;
        int rise, cut;
        int64_t wage;
    };
    career.promotionRaise = career.relegationCut = true;
    for (const Row& row : {Row{ClubMove::Promoted, 5, 25, 1312},
                           {ClubMove::Relegated, 0, 25, 750},
                           {ClubMove::Relegated, 0, 50, 600},
                           {ClubMove::Stayed, 0, 25, 1000}}) {
        career.contractSeasonsLeft = 1;
        career.wagePerWeek = 1000;
        career.wageRisePercent = row.rise;
        config.relegationCutPercent = row.cut;
        const std::string line = ContractClauseService::ApplyNewSeason(career, row.move, config);
        EXPECT_EQ(career.wagePerWeek, row.wage);
        EXPECT_EQ(line.empty(), row.wage == 1000);
    }
}

TEST_F(HeroTest, ALoanLeavesHisContractWhole) {
    career.contractSeasonsLeft = 2;
    career.releaseFee = 900'000;
    career.loyaltyBonus = 700;
    career.role = RolePromise::Key;
    career.clauses.push_back({BonusKind::Brace, 300, 0, 0});
    career.promise.starts = 5;
    const std::string before = WriteJson(career);
    LoanContractService::Park(career);
    EXPECT_TRUE(career.clauses.empty());
    EXPECT_EQ(career.releaseFee, 0);
    career.clubId = "eng_c1";
    career.wagePerWeek = 1;
    career.role = RolePromise::None;
    career.loyaltyBonus = 0;
    career.starterGuaranteeWeeksLeft = 5;
    LoanContractService::Restore(career);
    EXPECT_EQ(WriteJson(career), before);
}

TEST_F(HeroTest, ALoanClubKeepsWhomItLiked) {
    using LoanBuyoutService::Want;
    career.loanParent.clubId = "eng_a2";
    const auto want = [&](int matches, float rating) {
        career.demand.tally.matches = matches;
        career.demand.tally.ratingSum = rating * static_cast<float>(matches);
        return LoanBuyoutService::WantsToBuy(LoanBuyoutService::TakePlay(career), career, config,
                                             &striker);
    };
    EXPECT_EQ(want(12, 7), Want::ByPlay);
    EXPECT_EQ(want(11, 9), Want::No);
    EXPECT_EQ(want(30, 6.9f), Want::No);
    career.demand.setSeason = career.season;
    career.demand.tasks = {
        {.kind = DemandTaskKind::Goals, .bar = 5, .status = DemandTaskStatus::Done}};
    ASSERT_EQ(DemandService::JudgeSeason(career, {}, config), DemandVerdict::Excellent);
    DemandService::ResetSeason(career);
    for (const Want summer : {Want::ByTasks, Want::No}) {
        ++career.season;
        EXPECT_EQ(want(3, 5), summer) << "it liked his last season, not one long ago";
    }
    career.loanParent.clubId.clear();
    EXPECT_EQ(want(30, 9), Want::No);
}
