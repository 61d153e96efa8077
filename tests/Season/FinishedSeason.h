// A small world at the end of a season in which every club came in where its designer put it.
// "eng_a3" is the third club of England's top division, "eng_b1" the first of the second.
#pragma once

#include <string>
#include <vector>

#include "Data/BalanceConfig.h"
#include "Data/WorldDef.h"
#include "Flow/SmallWorld.h"
#include "Platform/Random.h"
#include "Records/World.h"
#include "Season/LeagueService.h"
#include "Season/SeasonService.h"
#include "World/WorldContext.h"

inline CountryDef SmallCountry(const std::string& id, const std::vector<int>& sizes) {
    CountryDef country;
    country.id = country.displayName = id;
    for (size_t tier = 0; tier < sizes.size(); ++tier)
        country.divisions.push_back(SmallLeague(id, static_cast<int>(tier), sizes[tier],
                                                84.0f - 14.0f * static_cast<float>(tier)));
    return country;
}

struct FinishedSeason {
    WorldDef definition;
    WorldState world;
    BalanceConfig config;
    Random random{1};

    explicit FinishedSeason(std::vector<CountryDef> countries) {
        definition.countries = std::move(countries);
        world = SeasonService::CreateWorld(definition);
        for (LeagueState& division : world.divisions) {
            division.round = LeagueService::RoundsPerSeason(division);
            int points = 3 * static_cast<int>(division.clubIds.size());
            for (ClubStanding& row : division.standings)
                row.points = points -= 3;
        }
    }

    WorldContext Ctx() { return {&definition, &world}; }
    const CountryDef& Country() const { return definition.countries[0]; }

    void Win(const std::string& cupId, const std::string& clubId) {
        CupState cup;
        cup.cupId = cupId;
        cup.winnerId = clubId;
        cup.finished = true;
        world.cups.push_back(std::move(cup));
    }
};

inline std::string Joined(const std::vector<std::string>& texts) {
    std::string joined;
    for (const std::string& text : texts)
        joined += (joined.empty() ? "" : " ") + text;
    return joined;
}
