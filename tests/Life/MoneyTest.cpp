// What the hero saves for, what he could afford, and the ventures he is offered.
#include <map>

#include "Life/InvestmentOpportunityService.h"
#include "Life/LifeDeedService.h"
#include "Life/LifeFixture.h"
#include "Life/LifeNewsService.h"
#include "Life/SavingsGoalService.h"
#include "Life/WageDelayService.h"
#include "Records/World.h"

using MoneyTest = OwnLifeTest;

TEST_F(MoneyTest, HeIsToldOnceThatHeCanBuyWhatHeSavedFor) {
    player.money = 10'000;
    SavingsGoalService::SetItem(career, pool[0], nullptr);
    EXPECT_EQ(SavingsGoalService::Title(career, pool), "flat");
    EXPECT_EQ(SavingsGoalService::WeeksAtCurrentRate(player, career, 3'000), 4);
    EXPECT_EQ(SavingsGoalService::WeeksAtCurrentRate(player, career, 0), -1);
    LifeDeedService::FollowGoal(life);
    EXPECT_TRUE(career.lifeDeeds.empty());
    for (const int64_t money : {25'000, 5'000, 25'000}) {
        player.money = money;
        LifeDeedService::FollowGoal(life);
        ASSERT_EQ(career.lifeDeeds.size(), 1u);
        LifeDeedService::MarkSeen(career, career.lifeDeeds[0].key);
        NextWeeks();
    }
    EXPECT_EQ(career.lifeDeeds[0].source, LifeDeedSource::Goal);
    LifeDeedService::FollowGoal(life);
    EXPECT_FALSE(LifeDeedService::HasNew(life));
    EXPECT_EQ(SavingsGoalService::WeeksAtCurrentRate(player, career, 0), 0);
    ASSERT_TRUE(Buy("flat"));
    LifeDeedService::FollowGoal(life);
    EXPECT_FALSE(SavingsGoalService::Active(career));
    SavingsGoalService::SetItem(career, Add("car", LifestyleCategory::Car, 3'000), nullptr);
    LifeDeedService::FollowGoal(life);
    EXPECT_TRUE(LifeDeedService::HasNew(life)) << "the next one";
}

TEST_F(MoneyTest, AnUpgradeCanBeTheGoalToo) {
    SavingsGoalService::SetUpgrade(career, HomeUpgrade::Gym, nullptr);
    EXPECT_EQ(career.lifeGoalAmount, 4'000);
    HomeService::Buy(life, HomeUpgrade::Gym);
    LifeDeedService::FollowGoal(life);
    EXPECT_FALSE(SavingsGoalService::Active(career));
}

TEST_F(MoneyTest, WhatHeHasSeenIsNoNewsAgain) {
    Add("car", LifestyleCategory::Car, 50'000);
    Add("farm", LifestyleCategory::Business, 500);
    using Kind = LifestyleKind;
    EXPECT_EQ(LifeNewsService::NewlyAffordable(life).size(), 3u);
    player.money = 30'000;
    EXPECT_EQ(LifeNewsService::NewlyAffordable(life, Kind::Possession).size(), 1u);
    EXPECT_TRUE(LifeNewsService::Remember(life, Kind::Possession));
    EXPECT_FALSE(LifeNewsService::Remember(life, Kind::Possession));
    EXPECT_TRUE(LifeNewsService::NewlyAffordable(life, Kind::Possession).empty());
    EXPECT_EQ(LifeNewsService::NewlyAffordable(life, Kind::Portfolio).size(), 1u);
    player.money = 60'000;
    const auto news = LifeNewsService::NewlyAffordable(life, Kind::Possession);
    ASSERT_EQ(news.size(), 1u);
    EXPECT_EQ(news[0]->id, "car");
}

TEST_F(MoneyTest, APoorClubAsksHimToWaitForHisWageOnceASeason) {
    WorldState world;
    world.clubFinances = {{.clubId = career.clubId, .level = ClubFinanceLevel::Crisis}};
    for (career.season = 2; career.season < 5; ++career.season) {
        int asked = 0;
        for (career.week = 1; career.week <= 40; ++career.week)
            if (WageDelayService::Due(career, world)) {
                ++asked;
                WageDelayService::MarkRaised(career);  // he refuses
            }
        EXPECT_EQ(asked, 1);
    }
}

struct VentureTest : OwnLifeTest {
    VentureTest() {
        int64_t price = 200;
        for (int i = 0; i < 24; ++i, price = price * 8 / 5) {
            LifestyleItemDef& item =
                Add(("v" + std::to_string(i)).c_str(), LifestyleCategory::Business, price);
            item.riskBand = i % 3 + 1;
            item.weeksToOpen = 12;
        }
    }
    std::vector<std::string> Offered(int64_t weeklyNet) {
        std::vector<std::string> ids;
        for (const auto* item :
             InvestmentOpportunityService::Offers(player, career, pool, weeklyNet))
            ids.push_back(item->id);
        return ids;
    }
};

TEST_F(VentureTest, AHalfYearOffersFiveThatSuitHisPurse) {
    for (const int64_t money : {1'500, 50'000, 5'000'000}) {
        player.money = money;
        career.investmentOffersPeriod = 0;
        const int64_t net = money / 20;
        Offered(net);
        const auto offers = InvestmentOpportunityService::Offers(player, career, pool, net);
        ASSERT_EQ(offers.size(), 5u);
        std::map<int, int> bands;
        int reachable = 0;
        for (const auto* item : offers) {
            ++bands[item->riskBand];
            reachable += item->price <= money + net * 8;
        }
        EXPECT_GE(reachable, 3) << money;
        for (const auto& [band, count] : bands)
            EXPECT_LE(count, 2) << money;
    }
}

TEST_F(VentureTest, TheyStayForTheirHalfYearAndAreTakenOnce) {
    career.week = 5;  // in the autumn
    const auto autumn = Offered(5'000);
    player.money = 20'000'000;
    EXPECT_EQ(Offered(900'000), autumn);
    const LifestyleItemDef& first = *LifestyleService::Find(pool, autumn[0]);
    EXPECT_TRUE(InvestmentOpportunityService::Place(player, career, first, random));
    EXPECT_TRUE(InvestmentOpportunityService::Taken(career, first.id));
    EXPECT_FALSE(InvestmentOpportunityService::Place(player, career, first, random));
    const Date refresh = InvestmentOpportunityService::NextRefresh(career);
    while (GameCalendar::FromDay(Today()) < refresh)
        NextWeeks();
    EXPECT_FALSE(InvestmentOpportunityService::IsOffered(career, autumn[1]));
    EXPECT_NE(Offered(900'000), autumn);
    EXPECT_FALSE(InvestmentOpportunityService::Taken(career, first.id)) << "he could again";
}
