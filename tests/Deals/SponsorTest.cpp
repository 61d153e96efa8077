// Brands and the hero: what he may sign, what a year brings, and how deals end.
#include <algorithm>

#include "Data/Content.h"
#include "Deals/SponsorService.h"
#include "Deals/SponsorYear.h"
#include "Hero/HeroFixture.h"

namespace {

class SponsorTest : public HeroTest {
protected:
    static SponsorDef Brand(std::string id, SponsorCategory category, int tier) {
        SponsorDef brand{.id = id, .brandName = id, .category = category, .tier = tier};
        brand.weeklyFee = 1000;
        return brand;
    }
    static constexpr int kToday = 9000;

    std::vector<SponsorDef> pool = {
        Brand("boots", SponsorCategory{0}, 4), Brand("cola", SponsorCategory{1}, 4),
        Brand("cars", SponsorCategory{2}, 4), Brand("socks", SponsorCategory{0}, 1)};
    BrandMarket market{pool, player, career, &striker, config, [](int64_t gross) { return gross; }};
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
    pool[0].demand = SponsorDemand::Goals;
    pool[0].demandTarget = 10;
    pool[0].demandBonus = 5000;
    pool[0].seasons = 5;
    SponsorService::Sign(market, pool[0], kToday);
    const int64_t before = player.money;
    player.totals.goals += 50;
    EXPECT_TRUE(SponsorYear::Turn(market, kToday + 300).empty()) << "the year is not over";
    SponsorYear::Turn(market, SponsorYear::Later(kToday, 1));
    EXPECT_GT(player.money, before);
    const int64_t paid = player.money;
    SponsorYear::Turn(market, SponsorYear::Later(kToday, 2));
    EXPECT_EQ(player.money, paid);
    ASSERT_EQ(player.sponsors.size(), 1u) << "one bad year is forgiven";
    SponsorYear::Turn(market, SponsorYear::Later(kToday, 3));
    EXPECT_TRUE(player.sponsors.empty());
}

TEST_F(SponsorTest, EveryPositionHasCleanAndShadyBrandsOfEveryKind) {
    std::vector<std::string> problems;
    const auto content = LoadContent(problems);
    constexpr int kFirstToWrite = 50;  // reputation
    for (const PositionDef& position : content->positions)
        for (const EnumType::Entry& category : EnumTypeOf(SponsorCategory{}).entries)
            for (int tier = 1; tier <= 4; ++tier)
                for (const bool scandalous : {false, true})
                    EXPECT_TRUE(std::any_of(
                        content->sponsors.begin(), content->sponsors.end(),
                        [&](const SponsorDef& brand) {
                            return brand.category == static_cast<SponsorCategory>(category.value) &&
                                   brand.tier == tier && brand.scandalous == scandalous &&
                                   SponsorService::Fits(brand, &position) &&
                                   (tier > 1 || brand.minReputation <= kFirstToWrite);
                        }))
                        << position.id << " " << category.name << " tier " << tier
                        << (scandalous ? " scandalous" : " clean");
}
