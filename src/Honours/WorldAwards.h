// What the awards of a season add to the record of the world's players.
#pragma once

#include <string>
#include <vector>

struct WorldContext;
struct WorldState;
namespace SeasonScoreService {
struct Line;
}

namespace WorldPlayersService {

std::vector<std::string> TopDivisionIds(const WorldContext& ctx);
struct SeasonAwards {
    const std::vector<std::string>* topDivisionIds = nullptr;
    const SeasonScoreService::Line* playerOfSeason = nullptr;          // of the hero's league
    const std::vector<SeasonScoreService::Line>* ballonDor = nullptr;  // the best first
    std::string heroBootDivisionId;  // where the hero won the golden boot, or empty
};
void CountAwards(WorldState& world, const SeasonAwards& awards);

}  // namespace WorldPlayersService
