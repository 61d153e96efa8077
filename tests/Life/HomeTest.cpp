// The hero's home, his summers, and the help that he pays for.
#include "Context/GameCalendar.h"
#include "Data/OriginDef.h"
#include "Life/ConsumableService.h"
#include "Life/HomeService.h"
#include "Life/LifeDeedService.h"
#include "Life/LifeFixture.h"
#include "Life/LifeSupportService.h"
#include "Life/RelationsService.h"

using HomeTest = OwnLifeTest;

TEST_F(HomeTest, SomeThingsNeedAHomeOfHisOwn) {
    const auto buy = [&](HomeUpgrade upgrade) { return HomeService::Buy(life, upgrade); };
    EXPECT_FALSE(buy(HomeUpgrade::Guest));
    EXPECT_TRUE(buy(HomeUpgrade::Gym));
    EXPECT_FALSE(buy(HomeUpgrade::Gym));
    ASSERT_TRUE(Buy("flat"));
    EXPECT_TRUE(buy(HomeUpgrade::Guest));
    EXPECT_EQ(player.money, 100'000 - 20'000 - 4'000 - 8'000);
    EXPECT_EQ(HomeService::WeeklyUpkeep(player), 60);
    EXPECT_EQ(HomeService::WeeklyEnergy(player, career), 0);
    player.injuryWeeksLeft = 2;
    EXPECT_FLOAT_EQ(HomeService::WeeklyEnergy(player, career), 0.01f);
}

TEST_F(HomeTest, ForSomeOriginsLifeIsDearer) {
    OriginDef spoilt;
    spoilt.lifeCostMultiplier = 1.5f;
    life.origin = &spoilt;
    ASSERT_TRUE(Buy("flat"));
    ASSERT_TRUE(HomeService::Buy(life, HomeUpgrade::Gym));
    EXPECT_EQ(player.money, 100'000 - 30'000 - 6'000);
}

TEST_F(HomeTest, HisOwnRecoveryAndThePaidPlanDontAddUp) {
    HomeService::Buy(life, HomeUpgrade::Recovery);
    EXPECT_FLOAT_EQ(HomeService::WeeklyEnergy(player, career), 0.01f);
    config.lifeRecoveryEnergy = 0.004f;
    ASSERT_TRUE(LifeSupportService::Buy(player, career, LifeSupport::Recovery, config));
    EXPECT_FLOAT_EQ(HomeService::WeeklyEnergy(player, career), 0.006f);
    player.lifeSupport[0].energyPerWeek = 0.012f;
    EXPECT_EQ(HomeService::WeeklyEnergy(player, career), 0);
}

TEST_F(HomeTest, HelpThatHeDidntNeedIsToldInOneLine) {
    player.energy = 1;
    for (const LifeSupport kind : {LifeSupport::Meals, LifeSupport::Recovery})
        ASSERT_TRUE(LifeSupportService::Buy(player, career, kind, config));
    EXPECT_EQ(LifeSupportService::EndWeek(player).size(), 1u);
}

TEST_F(HomeTest, HeTravelsWithWhoeverTalksToHim) {
    career.offseasonWeeksLeft = 4;
    EXPECT_FALSE(HomeService::TripBlock(player, career).empty()) << "the team is back at work";
    career.offseasonWeeksLeft = 7;
    Marry();
    RelationsService::AddChild(player.relations, "Leo", 1, RelationFace::Son);
    RelationsService::Divorce(player, Today());
    const float home = player.relations.home, parents = player.relations.parents;
    const int64_t money = player.money;
    ASSERT_FALSE(HomeService::Trip(player, career).empty());
    EXPECT_EQ(player.money, money - 24'000);
    EXPECT_EQ(player.relations.home, home) << "after a divorce she doesn't travel with him";
    EXPECT_FLOAT_EQ(player.relations.parents, parents + 0.06f);
    EXPECT_TRUE(HomeService::Trip(player, career).empty()) << "one a summer";

    ++career.season;
    RelationsService::EstrangeParents(player, Today());
    EXPECT_FALSE(HomeService::TripBlock(player, career).empty()) << "nobody is left to go with";
}

TEST_F(HomeTest, ASummerHasRoomForOneOfThem) {
    ConsumableDef camp{"camp", ConsumableKind::Camp, "camp", "", 1000};
    camp.energyCost = 0.1f;
    camp.xpGain = 80;
    const int xp = player.xp;
    EXPECT_TRUE(ConsumableService::Buy(camp, player, career, config).empty()) << "in the season";
    career.offseasonWeeksLeft = 7;
    player.injuryWeeksLeft = 5;
    EXPECT_TRUE(ConsumableService::Buy(camp, player, career, config).empty()) << "hurt";
    player.injuryWeeksLeft = 0;
    EXPECT_FALSE(ConsumableService::Buy(camp, player, career, config).empty());
    EXPECT_EQ(player.xp, xp + 80);
    EXPECT_FLOAT_EQ(player.energy, 0.4f);
    EXPECT_TRUE(ConsumableService::Buy(camp, player, career, config).empty());
    EXPECT_TRUE(HomeService::Trip(player, career).empty());

    ++career.season;
    career.offseasonWeeksLeft = GameCalendar::PreseasonWeeks;
    const ConsumableDef sea{"sea", ConsumableKind::Vacation, "sea", "", 1000};
    EXPECT_FALSE(ConsumableService::Buy(sea, player, career, config).empty())
        << "back from his country's finals";
}

TEST_F(HomeTest, TreatmentLeavesTheLastWeekAndIsWithinReach) {
    ConsumableDef cure{"rehab_fast", ConsumableKind::Rehab, "cure", "", 400'000};
    cure.injuryWeeksCut = 3;
    career.wagePerWeek = 200;
    EXPECT_EQ(ConsumableService::PriceOf(cure, career), 1000);
    career.wagePerWeek = 2000;
    EXPECT_EQ(ConsumableService::PriceOf(cure, career), 8000);
    EXPECT_TRUE(ConsumableService::Buy(cure, player, career, config).empty()) << "he is fit";
    player.injuryWeeksLeft = 3;
    EXPECT_FALSE(ConsumableService::Buy(cure, player, career, config).empty());
    EXPECT_EQ(player.injuryWeeksLeft, 1);
    EXPECT_TRUE(ConsumableService::Buy(cure, player, career, config).empty());
    EXPECT_EQ(player.money, 92'000);
}

TEST_F(HomeTest, ATornKneeIsNotHealedInAnEvening) {
    ConsumableDef cure{"clinic", ConsumableKind::Rehab, "cure", "", 1'200};
    cure.injuryWeeksCut = 2;
    player.injuryWeeksLeft = 32;
    for (const int left : {30, 28}) {
        EXPECT_FALSE(ConsumableService::Buy(cure, player, career, config).empty());
        EXPECT_TRUE(ConsumableService::Buy(cure, player, career, config).empty()) << "one a week";
        EXPECT_EQ(player.injuryWeeksLeft, left);
        NextWeeks();
    }
}

TEST_F(HomeTest, PaidHelpRunsOutOrGoesOn) {
    ASSERT_TRUE(LifeSupportService::Buy(player, career, LifeSupport::Meals, config));
    ASSERT_TRUE(LifeSupportService::Buy(player, career, LifeSupport::Recovery, config));
    LifeSupportService::SetAutoRenew(player, LifeSupport::Recovery, true);
    EXPECT_FALSE(LifeSupportService::Buy(player, career, LifeSupport::Meals, config));
    for (int week = 0; week < 3; ++week) {
        EXPECT_TRUE(LifeDeedService::SupportEnding(player).empty());
        LifeSupportService::EndWeek(player);
    }
    EXPECT_FLOAT_EQ(player.energy, 0.5f + 3 * 0.015f);
    std::vector<LifeSupport> ending = LifeDeedService::SupportEnding(player);
    EXPECT_EQ(ending.size(), 2u);
    LifeSupportService::EndWeek(player);
    const int64_t money = player.money;
    LifeSupportService::AutoRenew(player, career, ending, config);
    EXPECT_EQ(player.money, money - config.lifeRecoveryPrice);
    EXPECT_EQ(ending, std::vector{LifeSupport::Meals}) << "what went on is no news";

    LifeSupportService::EndWeek(player);
    EXPECT_TRUE(LifeSupportService::Cancel(player, career, LifeSupport::Recovery));
    EXPECT_EQ(player.money, money - 160) << "three of four weeks come back";
    EXPECT_FALSE(LifeSupportService::Cancel(player, career, LifeSupport::Recovery));
    ASSERT_TRUE(LifeSupportService::Buy(player, career, LifeSupport::Recovery, config));
    EXPECT_EQ(LifeSupportService::State(player, LifeSupport::Recovery)->lastResult, "")
        << "it was called off before";
}

TEST_F(HomeTest, ThePsychologistTakesAnEveningFromALowHero) {
    player.morale = 0.6f;
    EXPECT_FALSE(LifeSupportService::Psychology(player, career, config));
    player.morale = 0.5f;
    EXPECT_TRUE(LifeSupportService::Psychology(player, career, config));
    EXPECT_FLOAT_EQ(player.morale, 0.58f);
    EXPECT_FALSE(LifeSupportService::Psychology(player, career, config));
}
