// What the game sells, as the rules of life and money need it.
#include <set>

#include "Life/InvestmentOpportunityService.h"
#include "Life/LifeFixture.h"
#include "Life/LifestyleService.h"

struct ThingsTest : OwnLifeTest {
    const LifestyleService::Pool& things = ShippedContent().lifestyle;
};

TEST_F(ThingsTest, MoneyHasAUseAtEveryLevel) {
    for (const LifestyleCategory category : {LifestyleCategory::Housing, LifestyleCategory::Car}) {
        int64_t before = 90 * 4;  // the first month of the poorest beginner
        for (const LifestyleItemDef& item : things) {
            if (item.category != category) continue;
            EXPECT_LE(item.price, before * 6) << item.id << " is out of reach";
            EXPECT_GT(item.weeklyUpkeep, 0) << item.id << " could never be given up";
            before = item.price;
        }
        EXPECT_GE(before, 15'000'000) << "a star dreams on";
    }
}

TEST_F(ThingsTest, NobodyIsForSale) {
    player.money = 1'000'000'000;
    player.reputation = 1000;
    player.ageYears = 40;
    for (const LifestyleItemDef& item : things)
        EXPECT_NE(LifestyleService::CanBuy({player, career, things, nullptr, config, tales}, item),
                  LifestyleKinds::IsStaff(item.category))
            << item.id;
}

TEST_F(ThingsTest, VenturesSuitEveryPurse) {
    for (const int64_t wage : {90, 600, 7'000, 135'000, 395'000}) {
        career.investmentOffersPeriod = 0;
        player.money = wage * 20;
        std::set<int> risks;
        int affordable = 0;
        const auto offers = InvestmentOpportunityService::Offers(player, career, things, wage);
        EXPECT_EQ(offers.size(), 5u) << wage;
        for (const LifestyleItemDef* venture : offers) {
            risks.insert(venture->riskBand);
            affordable += venture->price <= player.money + 8 * wage;
        }
        EXPECT_EQ(risks.size(), 3u) << wage;
        EXPECT_GE(affordable, 3) << wage;
    }
}
