// Where the hero comes from, and what it does to him.
#include "Data/OriginDef.h"
#include "Hero/HeroFixture.h"
#include "Hero/OriginGifts.h"
#include "Hero/OriginService.h"

struct OriginTest : HeroTest {
    OriginTest() { origin.id = player.originId = "street"; }

    OriginDef origin;
};

TEST_F(OriginTest, ANewHeroIsChangedOnceAndWithinBounds) {
    player.attributes[0] = 97;
    player.attributes[1] = 40;
    player.attributes[2] = 3;
    player.reputation = 10;
    origin.allAttributes = 5;
    origin.reputation = -20;
    origin.ageOffset = 3;
    origin.attributes = {{static_cast<AttributeType>(1), 2.5f},  // to the even one: 2
                         {static_cast<AttributeType>(2), -50}};
    const int age = player.ageYears;
    OriginService::Apply(player, &origin);
    EXPECT_EQ(player.attributes[0], 99);
    EXPECT_EQ(player.attributes[1], 47);
    EXPECT_EQ(player.attributes[2], 1);
    EXPECT_EQ(player.reputation, 0);
    EXPECT_EQ(player.ageYears, age + 3);
}

TEST_F(OriginTest, YouthAndHungerPass) {
    origin.youthGrowthUntilAge = 20;
    origin.youthGrowthMultiplier = 1.5f;
    origin.hungerSeasons = 2;
    origin.hungerXpMultiplier = 2;
    struct Case {
        int age, season;
        float xp;
    };
    for (const Case& one : {Case{19, 2, 3}, {20, 2, 2}, {19, 3, 1.5f}, {20, 3, 1}}) {
        player.ageYears = one.age;
        career.season = one.season;
        EXPECT_FLOAT_EQ(OriginService::MatchXpMultiplier(&origin, player, career), one.xp)
            << one.age << " years, season " << one.season;
    }
}

TEST_F(OriginTest, ClubsFansAndBrandsSeeHimByIt) {
    origin.earlyContractsWage = 0.7f;
    origin.earlyContractsCount = 2;
    EXPECT_EQ(OriginService::EarlyWage(&origin, 1, 10000, 8000), 8000);
    EXPECT_EQ(OriginService::EarlyWage(&origin, 2, 10000, 8000), 10000);

    origin.fanTrustGainMultiplier = 1.5f;
    origin.fanTrustLossMultiplier = 0.5f;
    EXPECT_EQ(OriginService::ScaleFans(&origin, 3), 4);
    EXPECT_EQ(OriginService::ScaleFans(&origin, -3), -2);

    player.reputation = 30;
    origin.sponsorReputationScale = 0.2f;
    EXPECT_EQ(OriginService::SponsorReputation(&origin, player), 100) << "never below 0.3";

    player.homeClubId = career.clubId;
    career.coachTrust = 98;
    origin.homeClubContractTrust = 5;
    OriginService::OnSigned(&origin, player, career, false);
    EXPECT_EQ(career.coachTrust, 98) << "he has not moved";
    OriginService::OnSigned(&origin, player, career, true);
    EXPECT_EQ(career.coachTrust, 100);

    EXPECT_EQ(OriginService::SponsorReputation(nullptr, player), 30);
}
