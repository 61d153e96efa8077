// Brands and the hero: what he may sign, what a year brings, and how deals end.
#include <algorithm>
#include <set>

#include "Context/GameCalendar.h"
#include "Data/Content.h"
#include "Deals/SponsorEffects.h"
#include "Deals/SponsorService.h"
#include "Deals/SponsorTerms.h"
#include "Deals/SponsorYear.h"
#include "Flow/ShippedContent.h"
#include "Hero/HeroFixture.h"

namespace {

class SponsorTest : public HeroTest {
protected:
    static SponsorDef Brand(std::string id, SponsorCategory category, int tier) {
        SponsorDef brand{.id = id, .brandName = id, .category = category, .tier = tier};
        brand.weeklyFee = 1000;
        return brand;
    }
    // A deal for so many years with the first brand.
    void SignForTenGoals(int years) {
        pool[0].demand = SponsorDemand::Goals;
        pool[0].demandTarget = 10;
        pool[0].demandBonus = 5000;
        pool[0].seasons = years;
        SponsorService::Sign(market, pool[0], kToday);
    }
    static constexpr int kToday = 9000;

    std::vector<SponsorDef> pool = {
        Brand("boots", SponsorCategory{0}, 4), Brand("cola", SponsorCategory{1}, 4),
        Brand("cars", SponsorCategory{2}, 4), Brand("socks", SponsorCategory{0}, 1)};
    BrandMarket market{
        pool, player, career, &striker, nullptr, config, [](int64_t gross) { return gross; }};
};

}  // namespace

TEST_F(SponsorTest, OneDealInACategoryAndTwoBrandsThatTheWorldKnows) {
    EXPECT_FALSE(SponsorService::Sign(market, pool[0], kToday).empty());
    EXPECT_TRUE(SponsorService::Sign(market, pool[3], kToday).empty()) << "the place is taken";
    EXPECT_FALSE(SponsorService::Sign(market, pool[1], kToday).empty());
    EXPECT_TRUE(SponsorService::Sign(market, pool[2], kToday).empty()) << "nobody was released";
    EXPECT_TRUE(SponsorService::Sign(market, pool[2], kToday, "socks").empty());
    EXPECT_EQ(player.sponsors.size(), 2u);
    EXPECT_FALSE(SponsorService::Sign(market, pool[2], kToday, "boots").empty());
    EXPECT_EQ(player.sponsors.size(), 2u);
    EXPECT_FALSE(SponsorService::ContractIn(player, pool, pool[0].category));
}

TEST_F(SponsorTest, WhoLeavesEarlyPaysForIt) {
    SponsorService::Sign(market, pool[0], kToday);
    player.money = pool[0].BreakFee() - 1;
    EXPECT_FALSE(SponsorService::TryBreak(market, "boots"));
    player.money += 1;
    EXPECT_TRUE(SponsorService::TryBreak(market, "boots"));
    EXPECT_EQ(player.money, 0);
    EXPECT_TRUE(player.sponsors.empty());
    EXPECT_FALSE(SponsorService::TryBreak(market, "boots"));
}

TEST_F(SponsorTest, ABrandPaysForAYearThatWentWellAndLeavesAfterTwoThatDidNot) {
    SignForTenGoals(5);
    const int64_t before = player.money;
    player.totals.goals += 50;
    EXPECT_TRUE(SponsorYear::Turn(market, kToday + 300).empty()) << "the year is not over";
    SponsorYear::Turn(market, GameCalendar::YearsLater(kToday, 1));
    EXPECT_GT(player.money, before);
    const int64_t paid = player.money;
    const ReportLines missed = SponsorYear::Turn(market, GameCalendar::YearsLater(kToday, 2));
    EXPECT_NE(missed.at(0).text.find("Голы: 0 из 10."), std::string::npos) << missed[0].text;
    EXPECT_EQ(player.money, paid);
    ASSERT_EQ(player.sponsors.size(), 1u) << "one bad year is forgiven";
    const SponsorContract warned = player.sponsors[0];
    SponsorYear::Turn(market, GameCalendar::YearsLater(kToday, 3));
    EXPECT_TRUE(player.sponsors.empty());
    player.sponsors.push_back(warned);
    pool[0].demand = SponsorDemand::None;  // an update may take a condition away
    SponsorYear::Turn(market, GameCalendar::YearsLater(kToday, 3));
    EXPECT_EQ(player.sponsors.size(), 1u);
    pool.clear();  // or the brand itself
    SponsorYear::Turn(market, GameCalendar::YearsLater(kToday, 3));
    EXPECT_TRUE(player.sponsors.empty());
}

TEST_F(SponsorTest, EachYearIsJudgedOnceAndAGoodOneMakesUpForTheLast) {
    constexpr int kYears = 4;
    SignForTenGoals(kYears);
    for (int year = 1; year <= kYears; ++year) {
        const bool good = year % 2 == 0;
        if (good) player.totals.goals += 10;
        const int64_t before = player.money;
        const int yearEnd = GameCalendar::YearsLater(kToday, year);
        EXPECT_FALSE(SponsorYear::Turn(market, yearEnd).empty());
        EXPECT_EQ(player.money > before, good) << year;
        EXPECT_TRUE(SponsorYear::Turn(market, yearEnd + 7).empty()) << year;
        EXPECT_EQ(player.sponsors.size(), year < kYears ? 1u : 0u) << year;
    }
}

TEST_F(SponsorTest, WhatARenewalAsksForCountsFromTheNextYearOn) {
    SignForTenGoals(1);
    player.totals.goals += 10;
    SponsorService::Renew(market, pool[0], player.sponsors[0]);
    const int64_t before = player.money;
    SponsorYear::Turn(market, GameCalendar::YearsLater(kToday, 1));
    EXPECT_GT(player.money, before) << "he has done what he had signed for";
    ASSERT_EQ(player.sponsors.size(), 1u);
    EXPECT_NE(SponsorYear::DemandTarget(pool[0], &player.sponsors[0]), 10);
}

TEST_F(SponsorTest, ABrandOfHisLevelOffersToGoOnBeforeEachEnd) {
    const SponsorDef& brand = pool[3];
    SponsorService::Sign(market, brand, kToday);
    SponsorContract& deal = player.sponsors[0];
    for (int again = 0; again < 2; ++again) {
        EXPECT_TRUE(SponsorService::OffersRenewal(market, brand, deal, deal.endDay - 7));
        deal.renewalOffered = true;
        EXPECT_FALSE(SponsorService::OffersRenewal(market, brand, deal, deal.endDay - 7));
        SponsorService::Renew(market, brand, deal);
    }
}

TEST_F(SponsorTest, WhomHeTurnsDownWritesAgainNextSeason) {
    for (SponsorDef& brand : pool) {
        brand.tier = 1;
        SponsorService::RememberDecline(career, brand.id);
    }
    EXPECT_FALSE(SponsorService::Pick(market, random));
    ++career.season;
    SponsorService::RememberDecline(career, "cars");
    EXPECT_TRUE(SponsorService::Pick(market, random)) << "the others do";
}

TEST_F(SponsorTest, HeIsToldInTimeThatHeFallsBehind) {
    using enum SponsorYear::Pace;
    SponsorDef& brand = pool[0];
    brand.demandTarget = 10;
    brand.seasons = 3;
    SponsorService::Sign(market, brand, kToday);
    const struct {
        int goals, days;
        SponsorYear::Pace pace;
    } counted[] = {{0, 30, OnCourse}, {0, 60, Behind},    {3, 122, Close},
                   {2, 122, Behind},  {4, 122, OnCourse}, {10, 200, Done}};
    brand.demand = SponsorDemand::Goals;
    for (const auto& one : counted) {
        player.totals.goals = one.goals;
        EXPECT_EQ(
            SponsorYear::ProgressOf(market, brand, player.sponsors[0], kToday + one.days).pace,
            one.pace)
            << one.goals << " after " << one.days;
    }
    brand.demand = SponsorDemand::Rating;
    brand.demandTarget = 70;
    const auto rated = [&](int matches, float rating) {
        player.totals.matches = matches;
        player.totals.ratingSum = rating * static_cast<float>(matches);
        return SponsorYear::ProgressOf(market, brand, player.sponsors[0], kToday + 300).pace;
    };
    EXPECT_EQ(rated(0, 0), OnCourse) << "he hasn't played";
    EXPECT_EQ(rated(10, 6.6f), Behind);
    EXPECT_EQ(rated(10, 6.96f), Done) << "he reads 7.0";
}

TEST_F(SponsorTest, TheBestBrandsWriteOnlyThroughAGoodMarketer) {
    pool.clear();
    for (int tier = 1; tier <= 4; ++tier)
        pool.push_back(Brand(std::to_string(tier), SponsorCategory::Kit, tier));
    player.attributes.fill(79);
    const auto writers = [&] {
        std::set<std::string> ids;
        for (int week = 0; week < 60; ++week)
            ids.insert(SponsorService::Pick(market, random)->id);
        return ids;
    };
    using Ids = std::set<std::string>;
    EXPECT_EQ(writers(), (Ids{"1", "2"}));
    career.marketer.emplace();
    EXPECT_EQ(writers(), (Ids{"2", "3"}));
    SponsorDef shady = Brand("shady", SponsorCategory::Kit, 1);
    shady.scandalous = true;
    SponsorEffects::OnSign(shady, career, config);
    EXPECT_EQ(writers(), Ids{"2"}) << "a scandal keeps the best away";
    pool[2].scandalous = true;
    EXPECT_EQ(writers(), (Ids{"2", "3"}));
    career.marketer->flaw = MarketerFlaw::Sloppy;
    EXPECT_EQ(writers(), Ids{"1"});
}

TEST_F(SponsorTest, AMarketerBringsTheKindOfBrandThatHeWants) {
    for (SponsorDef& brand : pool)
        brand.tier = 1;
    career.marketer.emplace();
    career.marketerBrief.what = MarketerBriefWhat::Kit;
    config.marketerBriefHoldShare = config.marketerBriefWeakShare = 1;
    for (int week = 0; week < 20; ++week)
        EXPECT_EQ(SponsorService::Pick(market, random)->category, SponsorCategory::Kit);
    SponsorService::Sign(market, pool[0], kToday);
    EXPECT_TRUE(SponsorService::Pick(market, random)) << "others write while none of them does";
}

TEST_F(SponsorTest, WhoWouldLeaveAClubDoesNotWriteThere) {
    player.attributes.fill(85);
    career.marketer.emplace();
    EXPECT_TRUE(SponsorService::Pick(market, random));
    market.clubStrength = 54;
    EXPECT_FALSE(SponsorService::Pick(market, random));
}

TEST_F(SponsorTest, AGoalIsPaidByEveryBrandToTheLastCoin) {
    for (const char* id : {"boots", "cola"})
        player.sponsors.push_back({.sponsorId = id, .bonusMultiplier = 1.15f});
    pool[0].goalBonus = pool[1].goalBonus = 1'000;
    EXPECT_EQ(SponsorService::GoalMoneyGross(player, pool, 2), 4'600);
}

TEST_F(SponsorTest, AMoveChangesWhatBrandsPay) {
    struct Move {
        float change, before, after;
    };
    for (const Move& move : {Move{15, 1, 1.5f},
                             {7, 1, 1.25f},
                             {6.9f, 1, 1},
                             {-7, 1, 0.8f},
                             {-15, 1, 0.65f},
                             {-15, 0.5f, 0.5f},
                             {15, 1.9f, 2},
                             {15, 2.5f, 2.5f}}) {
        player.sponsors.clear();
        player.sponsors.push_back({.sponsorId = "boots", .feeMultiplier = move.before});
        const auto lines = SponsorService::OnTransfer(market, 75, 75 + move.change);
        EXPECT_FLOAT_EQ(player.sponsors[0].feeMultiplier, move.after) << move.change;
        EXPECT_EQ(lines.size(), move.before != move.after) << move.change;
    }
    SponsorService::OnTransfer(market, 60, 54);
    EXPECT_TRUE(player.sponsors.empty()) << "the world doesn't look at such a club";
}

TEST_F(SponsorTest, EveryPositionHasCleanAndShadyBrandsOfEveryKind) {
    const Content& content = ShippedContent();
    constexpr int kFirstToWrite = 50;  // reputation
    for (const PositionDef& position : content.positions)
        for (const EnumType::Entry& category : EnumTypeOf(SponsorCategory{}).entries)
            for (int tier = 1; tier <= 4; ++tier)
                for (const bool scandalous : {false, true})
                    EXPECT_TRUE(std::any_of(
                        content.sponsors.begin(), content.sponsors.end(),
                        [&](const SponsorDef& brand) {
                            return brand.category == static_cast<SponsorCategory>(category.value) &&
                                   brand.tier == tier && brand.scandalous == scandalous &&
                                   SponsorService::Fits(brand, &position) &&
                                   (tier > 1 || brand.minReputation <= kFirstToWrite);
                        }))
                        << position.id << " " << category.name << " tier " << tier
                        << (scandalous ? " scandalous" : " clean");
}

TEST_F(SponsorTest, NotEveryBrandOfHisRankKnowsHimYet) {
    constexpr int kKnown[] = {217, 321, 704};  // the least reputation that comes with tiers 2 to 4
    for (int tier = 2; tier <= 4; ++tier)
        EXPECT_TRUE(std::any_of(ShippedContent().sponsors.begin(), ShippedContent().sponsors.end(),
                                [&](const SponsorDef& brand) {
                                    return brand.tier == tier &&
                                           brand.minReputation > kKnown[tier - 2];
                                }))
            << "a marketer who knows brands of tier " << tier << " would be no help";
}
