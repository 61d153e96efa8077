// The keepsakes of his great days.
#include "Honours/AchievementService.h"
#include "Honours/MementoService.h"
#include "Life/LifeFixture.h"

struct MementoTest : OwnLifeTest {
    std::vector<Memento> Week() {
        return MementoService::Week(player, {player, career, national, &striker});
    }
};

TEST_F(MementoTest, WhatWasThereBeforeIsKeptWithoutAWord) {
    player.totals.matches = 150;
    EXPECT_TRUE(Week().empty());
    EXPECT_TRUE(MementoService::Has(player, Memento::HundredMatches));
    EXPECT_EQ(player.mementos[0].season, 0);
}

TEST_F(MementoTest, AGreatDayIsKeptOnce) {
    Week();
    player.bestMatchGoals = 2;
    player.bestMatchRating = 8.9f;
    EXPECT_TRUE(Week().empty());
    player.bestMatchGoals = 3;
    player.bestMatchRating = 9;
    EXPECT_EQ(Week(), (std::vector{Memento::HatTrick, Memento::NinePlusMatch}));
    EXPECT_EQ(player.mementos[0].season, career.season);
    player.bestMatchGoals = 5;
    EXPECT_TRUE(Week().empty());
}
