#include "Honours/WorldAwards.h"

#include <algorithm>

#include "Context/LeagueIds.h"
#include "Context/WorldContext.h"
#include "Data/WorldDef.h"
#include "Honours/SeasonScoreService.h"
#include "Platform/Lists.h"
#include "Records/World.h"
#include "World/ScorerService.h"

namespace WorldPlayersService {

std::vector<std::string> TopDivisionIds(const WorldContext& ctx) {
    std::vector<std::string> ids;
    for (const LeagueState& division : ctx.world->divisions)
        if (SeasonService::CountryOfTopDivision(*ctx.def, division.leagueId))
            ids.push_back(division.leagueId);
    return ids;
}

static ScorerState* ById(WorldState& world, const SeasonScoreService::Line* line) {
    if (!line || line->isPlayer || line->playerId < 1) return nullptr;
    for (ScorerState& player : world.scorers)
        if (player.id == line->playerId) return &player;
    return nullptr;
}

void CountAwards(WorldState& world, const SeasonAwards& awards) {
    if (!world.livingPlayers) return;
    if (awards.topDivisionIds) {
        const auto& top = *awards.topDivisionIds;
        for (const LeagueState& division : world.divisions) {
            if (division.leagueId == awards.heroBootDivisionId || !Contains(top, division.leagueId))
                continue;
            const auto best = ScorerService::TopScorers(world, division, 1);
            if (!best.empty() && best[0]->id > 0 && best[0]->goals > 0) ++best[0]->boots;
        }
    }
    if (ScorerState* player = ById(world, awards.playerOfSeason)) ++player->pots;
    const size_t honoured = awards.ballonDor ? std::min<size_t>(3, awards.ballonDor->size()) : 0;
    for (size_t place = 0; place < honoured; ++place)
        if (ScorerState* player = ById(world, &(*awards.ballonDor)[place]))
            ++(place == 0 ? player->balls : player->top3);
}

}  // namespace WorldPlayersService
