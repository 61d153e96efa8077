// Draws the summer's tournaments from the qualifying that is over.
#include "Flow/World/WorldSeason.h"
#include "Records/World.h"
#include "Season/LeagueService.h"
#include "Season/NationalCampaigns.h"
#include "Season/NationalPlaces.h"
#include "Season/NationsService.h"

namespace SeasonNations {

using NationsService::Ids;
using NationsService::TournamentDef;

static Ids Qualified(const WorldSeason& run, const TournamentDef& def, int season) {
    const auto tables = NationalCampaigns::TablesOf(run.World(), def, season, season);
    for (LeagueState* table : tables)
        for (; table->round < NationalCampaigns::MatchdaysOf(*table); ++table->round)
            LeagueService::SimulateRound(*table, run.ctx, run.random, run.config);
    return NationalPlaces::ResolveQualified(tables, run.ctx, def, run.random);
}

void CreateFinals(const WorldSeason& run, int finishedSeason) {
    WorldState& world = run.World();
    world.nationCups.clear();
    world.qualifyingTournamentIds.clear();
    for (const TournamentDef* def : NationalCampaigns::TournamentsOfSeason(finishedSeason)) {
        Ids countries = def->hasQualifying ? Qualified(run, *def, finishedSeason)
                                           : NationsService::CopaParticipants(run.ctx, *def);
        if (auto finals = NationsService::CreateFinals(*def, std::move(countries), run.ctx,
                                                       finishedSeason, run.random))
            world.nationCups.push_back(*std::move(finals));
    }
    // The groups of this summer can be looked up for another year.
    world.nationQualifying.RemoveIf([&](const LeagueState& table) {
        return NationalCampaigns::IsLegacy(table) ||
               NationalCampaigns::FinalsSeasonOf(table, finishedSeason) < finishedSeason;
    });
}

}  // namespace SeasonNations
