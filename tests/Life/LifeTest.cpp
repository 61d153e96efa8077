// The hero's things, his money and the people close to him.
#include "Data/LifeDefs.h"
#include "Data/LifeTales.h"
#include "Data/WorldDef.h"
#include "Hero/HeroFixture.h"
#include "Life/DepositService.h"
#include "Life/IncomeService.h"
#include "Life/LifeChronicle.h"
#include "Life/LifeContext.h"
#include "Life/LifestyleService.h"
#include "Life/RelationsService.h"
#include "Life/Things.h"

struct LifeTest : HeroTest {
    LifeTest() {
        player.money = 100'000;
        Add("flat", LifestyleCategory::Housing, 20'000, 300);
        Add("house", LifestyleCategory::Housing, 60'000, 900);
        Add("doctor", LifestyleCategory::Health, 0, 500);
        Add("farm", LifestyleCategory::Business, 10'000, 0);
        pool.back().weeksToOpen = 2;
        pool.back().expectedReturn = 0.1f;
    }
    void Add(const char* id, LifestyleCategory category, int64_t price, int64_t upkeep) {
        LifestyleItemDef& item = pool.emplace_back();
        item.id = item.displayName = id;
        item.category = category;
        item.price = price;
        item.weeklyUpkeep = upkeep;
    }
    const LifestyleItemDef& Item(const char* id) { return *LifestyleService::Find(pool, id); }

    std::vector<LifestyleItemDef> pool;
    LifeTales tales;
    LifeContext life{player, career, pool, nullptr, config, tales};
};

TEST_F(LifeTest, HeLivesInOneHomeAndPaysForAll) {
    ASSERT_TRUE(LifestyleService::TryBuy(life, Item("flat"), false));
    ASSERT_TRUE(LifestyleService::TryBuy(life, Item("house"), false));
    EXPECT_EQ(player.money, 20'000);
    EXPECT_FALSE(LifestyleService::TryBuy(life, Item("house"), false));
    EXPECT_EQ(player.money, 20'000);
    EXPECT_TRUE(LifestyleService::Active(player, pool, LifestyleCategory::Housing));
    EXPECT_EQ(LifestyleService::WeeklyUpkeep(player, pool), 1200);
    EXPECT_GT(LifestyleService::Sell(life, Item("house")), 0);
    EXPECT_EQ(LifestyleService::Active(player, pool, LifestyleCategory::Housing), &Item("flat"));
}

TEST_F(LifeTest, WhenMoneyRunsOutSomethingGoesAndNothingIsOwed) {
    LifestyleService::TryBuy(life, Item("flat"), false);
    LifestyleService::TryHire(life, Item("doctor"));
    ASSERT_EQ(player.ownedLifestyle.size(), 2u);
    player.money = 0;
    for (size_t left = 2; left > 0; --left) {
        EXPECT_TRUE(LifestyleService::SellForUpkeep(life).item);
        EXPECT_EQ(player.ownedLifestyle.size(), left - 1);
        EXPECT_GE(player.money, 0);
    }
    EXPECT_FALSE(LifestyleService::SellForUpkeep(life).item);
}

TEST_F(LifeTest, ADepositComesBackAfterItsTermAsItWasDecided) {
    ASSERT_TRUE(DepositService::TryPlace(player, Item("farm"), {2, 10}, true, random));
    EXPECT_EQ(player.money, 90'000);
    EXPECT_FALSE(DepositService::TryPlace(player, Item("farm"), {2, 10}, true, random));
    const Deposit placed = player.deposits[0];
    EXPECT_TRUE(DepositService::Tick(player, pool, random).empty());
    const auto resolved = DepositService::Tick(player, pool, random);
    ASSERT_EQ(resolved.size(), 1u);
    EXPECT_EQ(resolved[0].outcome, placed.lockedOutcome);
    EXPECT_EQ(player.money, 90'000 + resolved[0].back);
    EXPECT_TRUE(player.deposits.empty());
    // On average a venture returns what it promises.
    const DepositService::Chances odds = DepositService::Odds(2);
    LifestyleItemDef item = Item("farm");
    item.riskBand = 2;
    EXPECT_NEAR(odds.hit * DepositService::SuccessMultiple(item) + odds.meh * 0.9f, 1.1f, 1e-4f);
}

TEST_F(LifeTest, TheAgentAndTheStateTakeTheirShares) {
    CountryDef country;
    country.prestige = 5;
    const float tax = IncomeService::TaxRate(&country, config);
    EXPECT_FLOAT_EQ(tax, 0.29f);
    EXPECT_EQ(IncomeService::Net(1000, MoneySource::Football, &country, config, career), 710);
    career.agent.emplace().commission = 0.1f;
    EXPECT_EQ(IncomeService::Net(1000, MoneySource::Football, &country, config, career), 610);
    EXPECT_EQ(IncomeService::Net(1000, MoneySource::Private, &country, config, career), 710);
    EXPECT_EQ(IncomeService::Net(-5, MoneySource::Football, &country, config, career), -5);
}

TEST_F(LifeTest, ABrokenLineIsStillUntilItsSilenceIsOver) {
    RelationsState& relations = player.relations;
    relations.parents = 0.8f;
    RelationsService::EstrangeParents(player, 100);
    const float broken = relations.parents;
    EXPECT_LT(broken, 0.35f);
    RelationsService::Shift(relations, 200, 0.5f, 0);
    EXPECT_EQ(relations.parents, broken);
    EXPECT_FALSE(RelationsService::Thaw(player, 200, RelationsLine::Parents, 0.2f));
    const int later = relations.parentsFrozenUntilDay;
    EXPECT_TRUE(RelationsService::Thaw(player, later, RelationsLine::Parents, 0.2f));
    EXPECT_GT(relations.parents, broken);
    EXPECT_FALSE(RelationsService::Thaw(player, later, RelationsLine::Parents, 0.2f)) << "once";
}

TEST_F(LifeTest, AFamilyGrowsInItsOrderAndADivorceCostsAShare) {
    RelationsState& relations = player.relations;
    EXPECT_FALSE(RelationsService::Marry(relations));
    EXPECT_TRUE(RelationsService::StartDating(relations, "Ida", 2));
    EXPECT_FALSE(RelationsService::AddChild(relations, "Leo", 2, RelationFace::Son));
    EXPECT_TRUE(RelationsService::Marry(relations));
    for (int child = 0; child < RelationsService::MaxChildren; ++child)
        EXPECT_TRUE(RelationsService::AddChild(relations, "Leo", 2, RelationFace::Son));
    EXPECT_FALSE(RelationsService::AddChild(relations, "Leo", 2, RelationFace::Son));
    EXPECT_EQ(RelationsService::Divorce(player, 100), 25'000);
    EXPECT_EQ(player.money, 75'000);
    EXPECT_EQ(relations.stage, RelationsStage::None);
    EXPECT_TRUE(RelationsService::StartDating(relations, "Mia", 3)) << "his children stay with him";
    EXPECT_EQ(relations.stage, RelationsStage::Dating);
    EXPECT_TRUE(RelationsService::Speaks(relations, RelationsLine::Home, 100))
        << "the silence was another's";
}

TEST_F(LifeTest, WhatAnOlderCareerBoughtOffItsPathIsPaidBackOnce) {
    for (const char* id : {"garden_1", "garden_2", "school_3"}) {
        Add(id, LifestyleCategory::Family, 4'000, 0);
        pool.back().branch = std::string(id, 6);
        pool.back().step = id[7] - '0';
        player.ownedLifestyle.push_back({id});
    }
    for (const bool first : {true, false}) {
        EXPECT_EQ(LifestyleService::NormalizeOwned(player, pool), first);
        EXPECT_EQ(player.money, 102'000);
        ASSERT_EQ(player.ownedLifestyle.size(), 2u);
        EXPECT_EQ(player.ownedLifestyle[1].id, "garden_2") << "he went farther there";
    }
}

TEST_F(LifeTest, HeGoesOneWayStepByStep) {
    for (const char* id : {"garden_1", "garden_2", "school_1"}) {
        Add(id, LifestyleCategory::Family, 4'000, 0);
        pool.back().branch = std::string(id, 6);
        pool.back().step = id[7] - '0';
    }
    const auto buys = [&](const char* id) {
        return LifestyleService::TryBuy(life, Item(id), false);
    };
    EXPECT_FALSE(buys("garden_2"));
    EXPECT_TRUE(buys("garden_1"));
    EXPECT_TRUE(buys("garden_2"));
    EXPECT_FALSE(buys("school_1"));
}

TEST_F(LifeTest, TheChronicleKeepsWhatEachThingCost) {
    LifestyleService::TryBuy(life, Item("flat"), false);
    const auto recent = LifeChronicle::Recent(player, 5);
    ASSERT_EQ(recent.size(), 1u);
    EXPECT_EQ(recent[0]->money, -20'000);
    EXPECT_EQ(LifeChronicle::Total(recent), -20'000);
    EXPECT_FALSE(LifeChronicle::MoneyLine(*recent[0]).empty());
}
