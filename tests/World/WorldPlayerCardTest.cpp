#include "World/WorldPlayerCard.h"

#include <gtest/gtest.h>

#include "Records/Career.h"
#include "Records/World.h"

TEST(WorldPlayerCard, ShowsTheLivingTheRetiredAndTheUnknown) {
    WorldState world;
    ScorerState player{
        .name = "Al Bay", .clubId = "b", .share = 22, .goals = 12, .id = 7, .ovr = 80};
    player.cGoals = 40;
    player.assists = 3;
    player.cAssists = 10;
    player.trail = "x;a";
    player.moves = player.bestAt = 2;
    player.bestFee = 900;
    world.scorers.push_back(player);
    player.id = 8;
    player.name = "Cy Dorn";
    world.retiredStars.push_back({player, 5});
    world.scorers.push_back({.name = "Ed Fay", .clubId = "b"});

    WorldPlayerCard card = WorldPlayerCard::Find(world, 7, "", "");
    EXPECT_TRUE(card.hasData && !card.retired);
    EXPECT_EQ(card.careerGoals, 52);
    EXPECT_EQ(card.careerAssists, 13);
    EXPECT_EQ(card.position, "CB");
    EXPECT_EQ(card.bestFee, 900'000);
    EXPECT_EQ(card.bestFeeClub, "b");
    EXPECT_EQ(card.clubs, (std::vector<std::string>{"x", "a"}));

    const WorldPlayerCard gone = WorldPlayerCard::Find(world, 0, "Cy Dorn", "elsewhere");
    EXPECT_TRUE(gone.retired);
    EXPECT_EQ(gone.retiredSeason, 5);
    EXPECT_EQ(gone.careerGoals, 40);
    EXPECT_FALSE(WorldPlayerCard::Find(world, 0, "Ed Fay", "b").hasData) << "only a name";
    EXPECT_EQ(WorldPlayerCard::Find(world, 99, "Nobody", "b").name, "Nobody");

    CareerState career;
    career.rival.playerId = 7;
    career.rival.ovr = 83;
    card.ApplyRival(career, "LB");
    EXPECT_TRUE(card.isRival);
    EXPECT_EQ(card.ovr, 83);
    EXPECT_EQ(card.position, "LB");
}

TEST(WorldPlayerCard, KnowsWhoseFirstSeasonsNobodyCounted) {
    CareerState career;
    career.season = 10;
    WorldPlayerCard card;
    card.age = 34;
    EXPECT_TRUE(card.HasUncountedPast(career));
    card.age = 25;  // a boy when the hero began
    EXPECT_FALSE(card.HasUncountedPast(career));
    card.attacks = true;  // he may have come last summer
    EXPECT_TRUE(card.HasUncountedPast(career));
    card.attacks = false;
    card.retired = true;
    card.retiredSeason = 7;
    EXPECT_TRUE(card.HasUncountedPast(career));
    card.retiredSeason = 8;  // he was 17 when the hero began
    EXPECT_FALSE(card.HasUncountedPast(career));
}
