// Which division a table shows: a tier of some country, and one of its zones when it has several.
#pragma once

#include <string>
#include <vector>

struct CountryDef;
struct LeagueState;
struct WorldContext;

struct DivisionTier {
    int index = 0;                          // in its country, from the top
    std::vector<const LeagueState*> zones;  // one, for a division in one piece
};
using DivisionTiers = std::vector<DivisionTier>;

struct DivisionChoice {
    const CountryDef* country = nullptr;
    int tier = 0;  // among those that play this season
    int zone = 0;

    // Where the club plays; else the top of its country.
    static DivisionChoice Of(const WorldContext& world, const std::string& clubId,
                             const CountryDef* country);
    static DivisionTiers TiersOf(const WorldContext& world, const CountryDef* country);
};
