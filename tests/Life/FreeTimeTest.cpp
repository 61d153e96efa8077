// The hero's free evening, and the plan that repeats one.
#include "Hero/Closeness.h"
#include "Hero/HeroFixture.h"
#include "Life/FreeTimeService.h"
#include "Life/HomeService.h"
#include "Life/LifePlanService.h"
#include "Platform/Lists.h"

using enum FreeTimeActivity;

struct FreeTimeTest : HeroTest {
    FreeTimeTest() {
        player.money = 10'000;
        player.reputation = 100;
        player.energy = player.morale = 0.5f;
    }
    std::vector<FreeTimeActivity> Offer() { return FreeTimeService::Offer(player, career, config); }
    std::string Blocked(FreeTimeActivity activity) {
        return FreeTimeService::BlockReason(activity, player, career, config);
    }
    bool Take(FreeTimeActivity activity) {
        return FreeTimeService::Take(activity, player, career, config);
    }
    std::string PlanWeek() { return LifePlanService::Week(player, career, config); }
    void NextWeek() { ++career.week; }
};

TEST_F(FreeTimeTest, OffersRestAndWhatHeNeedsMost) {
    using Offered = std::vector<FreeTimeActivity>;
    EXPECT_EQ(Offer(), (Offered{Rest, Public, Parents, Team}));  // 5, then 2.5 + 2 for his youth, 4
    player.relations.parents = RelationsService::Absent;
    career.clubId.clear();
    EXPECT_EQ(Offer(), (Offered{Rest, Public, Event}));
    player.reputation = 99;
    EXPECT_EQ(Offer(), (Offered{Rest, Event}));
    player.money = 0;
    EXPECT_EQ(Offer(), Offered{Rest});
    ASSERT_TRUE(Take(Rest));
    EXPECT_EQ(Offer(), (Offered{Rest, Event})) << "once it is taken, what he missed stays in sight";
}

TEST_F(FreeTimeTest, WhatARoomHasOpenedStandsThereBesides) {
    const auto shown = [&](FreeTimeActivity activity) {
        return Contains(FreeTimeService::OfferAtHome(player, career, config), activity);
    };
    EXPECT_FALSE(shown(Guests));
    player.homeUpgrades = {static_cast<int>(HomeUpgrade::Guest),
                           static_cast<int>(HomeUpgrade::FamilyRoom)};
    player.relations.parents = 1;  // he needs nobody
    player.energy = 0;
    EXPECT_FALSE(Contains(Offer(), Guests));
    EXPECT_TRUE(shown(Guests) && shown(FamilyVisit)) << "with what stands in the way";
}

TEST_F(FreeTimeTest, OneEveningAWeek) {
    const float parents = player.relations.parents;
    ASSERT_TRUE(Take(Parents));
    EXPECT_FLOAT_EQ(player.relations.parents, parents + config.lifeCallCloseness);
    EXPECT_FALSE(career.lifeActivityResult.empty());
    EXPECT_FALSE(Take(Rest));
    EXPECT_FLOAT_EQ(player.energy, 0.5f);
    NextWeek();
    EXPECT_TRUE(Take(Rest));
    EXPECT_FLOAT_EQ(player.energy, 0.5f + config.lifeRestEnergy);
}

TEST_F(FreeTimeTest, EachActivityTakesWhatItSays) {
    career.wagePerWeek = 1000;
    ASSERT_TRUE(Take(Event));
    EXPECT_EQ(player.money, 9'700);
    ASSERT_EQ(player.chronicle.size(), 1u);
    EXPECT_EQ(player.chronicle[0].money, -300);
    career.wagePerWeek = 200;
    EXPECT_EQ(FreeTimeService::EventCost(career), 100);
    NextWeek();
    ASSERT_TRUE(Take(Team));
    EXPECT_EQ(career.teamTrust, 51);
    EXPECT_FLOAT_EQ(player.energy, 0.5f - config.lifeSocialEnergyCost);
    NextWeek();
    ASSERT_TRUE(Take(Public));
    EXPECT_EQ(player.reputation, 101);
}

TEST_F(FreeTimeTest, SaysWhatStandsInTheWay) {
    struct Case {
        FreeTimeActivity activity;
        std::function<void(FreeTimeTest&)> trouble;
        const char* reason;
    };
    struct Fresh : FreeTimeTest {
        void TestBody() override {}
    };
    const Case cases[] = {
        // what he reads: not shown
        {Home, [](FreeTimeTest&) {}, "Пока не с кем провести время"},
        {Parents, [](FreeTimeTest& t) { t.player.relations.parentsFrozenUntilDay = 99999; },
         "Близким сейчас нужно время"},
        {Parents, [](FreeTimeTest& t) { t.player.relations.parents = 1; },
         "В отношениях всё хорошо"},
        {FamilyVisit, [](FreeTimeTest&) {}, "Нужна комната для близких"},
        {Guests, [](FreeTimeTest&) {}, "Нужна гостевая зона"},
        {Team, [](FreeTimeTest& t) { t.player.energy = 0.01f; },
         "Сначала нужно восстановить энергию"},
        {Team, [](FreeTimeTest& t) { t.career.teamTrust = 100; },
         "Команда уже полностью тебе доверяет"},
        {Rest, [](FreeTimeTest& t) { t.player.energy = t.player.morale = 1; },
         "Ты уже отдохнул и в отличном настрое"},
        {static_cast<FreeTimeActivity>(42), [](FreeTimeTest&) {}, "Занятие недоступно"},
    };
    for (const Case& one : cases) {
        Fresh fresh;
        one.trouble(fresh);
        EXPECT_EQ(fresh.Blocked(one.activity), one.reason);
        EXPECT_FALSE(fresh.Take(one.activity)) << one.reason;
    }
}

TEST_F(FreeTimeTest, PreviewsOnlyWhatIsLeftToGain) {
    player.energy = 0.95f;
    player.morale = 1;
    const auto effects = [&](FreeTimeActivity activity) {
        return FreeTimeService::Effects(activity, player, career, config);
    };
    EXPECT_EQ(effects(Rest), "Энергия +5%");  // not shown
    player.energy = 0.9996f;
    EXPECT_EQ(effects(Rest), "Энергия +<0,1%");  // not shown
    player.morale = 0.99f;
    player.homeUpgrades = {static_cast<int>(HomeUpgrade::FamilyRoom)};
    EXPECT_EQ(effects(FamilyVisit), "Близость +5 · бесплатно");  // not shown
    career.teamTrust = 100;
    EXPECT_EQ(effects(Guests), "Настрой +1% · Энергия −3%");  // not shown
}

TEST_F(FreeTimeTest, APlanRepeatsItsEveningUntilItsWeeksAreOver) {
    EXPECT_FALSE(LifePlanService::Start(player, career, Home, 2)) << "nobody waits there";
    EXPECT_FALSE(LifePlanService::Start(player, career, Rest, 3)) << "not one of the lengths";
    EXPECT_FALSE(LifePlanService::Start(player, career, Event, 2));
    ASSERT_TRUE(LifePlanService::Start(player, career, Parents, 2));
    const float parents = player.relations.parents;
    EXPECT_FALSE(PlanWeek().empty());
    EXPECT_TRUE(PlanWeek().empty()) << "once a week";
    EXPECT_EQ(career.lifePlanWeeksLeft, 1);
    EXPECT_FLOAT_EQ(player.relations.parents, parents + config.lifeCallCloseness);
    NextWeek();
    ASSERT_TRUE(Take(Rest));
    EXPECT_TRUE(PlanWeek().empty()) << "he had other plans";
    EXPECT_FALSE(career.lifePlanActive);

    ASSERT_TRUE(LifePlanService::Start(player, career, Rest, LifePlanService::Endless));
    for (int week = 0; week < 10; ++week, NextWeek())
        PlanWeek();
    EXPECT_TRUE(LifePlanService::IsEndless(career));
}

TEST_F(FreeTimeTest, APlanThatCanNotBeKeptSaysSoOnceUntilItWasKept) {
    ASSERT_TRUE(LifePlanService::Start(player, career, Parents, 4));
    for (const auto& [angry, told] :
         {std::pair{true, true}, {true, false}, {false, true}, {true, true}}) {
        player.relations.parentsFrozenUntilDay = angry ? 99999 : -1;
        EXPECT_EQ(!PlanWeek().empty(), told);
        NextWeek();
    }
    EXPECT_FALSE(career.lifePlanActive);
    ASSERT_EQ(career.lifeDeeds.size(), 1u) << "he hears that it is over";
    EXPECT_EQ(career.lifeDeeds[0].source, LifeDeedSource::Plan);
}
