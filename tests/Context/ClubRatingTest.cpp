#include "Context/ClubRating.h"

#include <gtest/gtest.h>

#include "Data/WorldDef.h"

TEST(ClubRating, StarsFollowTheRoundedStrength) {
    const std::pair<float, const char*> cases[] = {
        {95, "95 · ★★★★★ · мировой гранд"},         {85.5f, "86 · ★★★★★ · мировой гранд"},
        {84.5f, "84 · ★★★★½ · еврокубковый гранд"}, {77.4f, "77 · ★★★½☆ · сильный клуб"},
        {43.9f, "44 · ★☆☆☆☆ · аутсайдер"},          {20, "20 · ½☆☆☆☆ · клуб с самых низов"},
    };
    for (const auto& [strength, full] : cases)
        EXPECT_EQ(ClubRating::Full(strength, true), full);
    EXPECT_EQ(ClubRating::Compare(82, 70), "заметно сильнее твоего");
    EXPECT_EQ(ClubRating::Compare(70, 75), "слабее твоего");
    EXPECT_EQ(ClubRating::Compare(70, 74.9f), "примерно уровня твоего");
}

TEST(ClubRivalry, TheTwoStrongestOfACityAreRivals) {
    const auto club = [](const char* id, const char* name, float strength) {
        ClubEntry entry;
        entry.id = id;
        entry.clubName = name;
        entry.strength = strength;
        return entry;
    };
    WorldDef world;
    world.countries.resize(1);
    LeagueDef top, second;
    top.clubs = {club("porto1", "Порту Доки", 70), club("porto2", "ПОРТУ Мосты", 80),
                 club("porto3", "Река Порту", 90), club("lisbon1", "Порту Запад", 90)};
    second.clubs = {club("porto4", "Порту", 70)};
    world.countries[0].divisions = {top, second};
    EXPECT_EQ(ClubRivalry::DerbyRivalOf(world, "porto2"), "porto1");
    EXPECT_EQ(ClubRivalry::DerbyRivalOf(world, "porto1"), "porto2");
    for (const char* alone : {"porto3", "porto4", "lisbon1", "nobody", ""})
        EXPECT_EQ(ClubRivalry::DerbyRivalOf(world, alone), "") << alone;
}
