// A small world at the end of a season in which every club came in where its designer put it.
#pragma once

#include <string>
#include <vector>

#include "Context/WorldContext.h"
#include "Data/BalanceConfig.h"
#include "Data/WorldDef.h"
#include "Flow/SmallWorld.h"
#include "Platform/Random.h"
#include "Records/World.h"
#include "Season/LeagueService.h"
#include "Season/SeasonService.h"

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
