// A world small enough to see through: a few countries with two or three divisions each. "eng_a3"
// is the third club of England's top division, "eng_b1" the first of the second.
#pragma once

#include "Data/WorldDef.h"

inline NameBankDef SmallBank() {
    NameBankDef bank;
    for (int i = 0; i < 60; ++i) {
        const std::string letters{static_cast<char>('a' + i % 26), static_cast<char>('a' + i / 26)};
        bank.firstNames.push_back("First" + letters);
        bank.lastNames.push_back("Last" + letters);
    }
    return bank;
}

inline LeagueDef SmallLeague(const std::string& country, int tier, int clubs) {
    const float strength = 84.0f - 14.0f * static_cast<float>(tier);
    LeagueDef league;
    league.id = "league_" + country + (tier == 0 ? "_top" : "_d" + std::to_string(tier + 1));
    league.displayName = league.id;
    for (int i = 0; i < clubs; ++i) {
        ClubEntry club;
        club.id =
            country + "_" + std::string(1, static_cast<char>('a' + tier)) + std::to_string(i + 1);
        club.clubName = "Club " + club.id;
        club.strength = strength - 12.0f * static_cast<float>(i) / static_cast<float>(clubs);
        league.clubs.push_back(std::move(club));
    }
    return league;
}

inline CountryDef SmallCountry(const std::string& id, const std::vector<int>& sizes) {
    CountryDef country;
    country.id = country.displayName = id;
    for (size_t tier = 0; tier < sizes.size(); ++tier)
        country.divisions.push_back(SmallLeague(id, static_cast<int>(tier), sizes[tier]));
    return country;
}

inline WorldDef SmallWorld() {
    WorldDef world;
    struct Row {
        const char* id;
        std::vector<int> sizes;
        PlayoffFormat playoffs;
        WinterBreak winter;
        PlayoffService::Bracket bracket = PlayoffService::Bracket::Classic;
    };
    using enum PlayoffService::Bracket;
    const Row rows[] = {
        {"eng", {20, 24, 24}, PlayoffFormat::FourClub, WinterBreak::None},
        {"esp", {20, 22}, PlayoffFormat::FourClub, WinterBreak::Short, SpainTwoLegFinal},
        {"ita", {20, 20}, PlayoffFormat::FourClub, WinterBreak::Short, ItalySix},
        {"ger", {18, 18, 20}, PlayoffFormat::CrossDivision, WinterBreak::Month},
        {"fra", {18, 18}, PlayoffFormat::CrossDivision, WinterBreak::Short, FranceChain},
        {"ned", {18, 16}, PlayoffFormat::CrossDivision, WinterBreak::Short},
        {"por", {16}, PlayoffFormat::None, WinterBreak::Short},
        {"swe", {12, 11}, PlayoffFormat::None, WinterBreak::Long},
    };
    int rank = 0;
    for (const Row& row : rows) {
        CountryDef country = SmallCountry(row.id, row.sizes);
        country.playoffFormat = row.playoffs;
        country.playoffBracket = row.bracket;
        if (country.Count() > 2) country.lowerPlayoffFormat = row.playoffs;
        country.winterBreak = row.winter;
        country.leagueCup = country.id == "eng";
        country.accessRank = ++rank;
        country.prestige = rank < 6 ? 5 : 3;
        if (country.id == "por") country.divisions[0].stagesPerSeason = 2;
        world.countries.push_back(std::move(country));
    }
    return world;
}
