#include "Honours/AwardRaceService.h"

#include <algorithm>

#include "Honours/SeasonScoreService.h"
#include "Records/Players.h"

namespace AwardRaceService {

using SeasonScoreService::Line;

std::vector<AwardCandidate> Take(const std::vector<Line>& race, size_t count) {
    std::vector<AwardCandidate> taken;
    for (size_t i = 0; i < std::min(count, race.size()); ++i) {
        const Line& line = race[i];
        taken.push_back({line.name, line.clubId, line.goals, line.assists, line.score,
                         line.isPlayer, line.positionShort, line.rating, line.playerId});
    }
    return taken;
}

std::vector<AwardCandidate> Defenders(const std::vector<Line>& race, size_t count) {
    std::vector<Line> defenders;
    std::copy_if(race.begin(), race.end(), std::back_inserter(defenders),
                 [](const Line& line) { return line.defensive; });
    std::stable_sort(defenders.begin(), defenders.end(),
                     [](const Line& a, const Line& b) { return a.score > b.score; });
    return Take(defenders, count);
}

std::vector<AwardCandidate> Scorers(const std::vector<ScorerState*>& world, AwardCandidate hero,
                                    int AwardCandidate::*figure, size_t count) {
    std::vector<AwardCandidate> race;
    for (const ScorerState* player : world) {
        AwardCandidate candidate{player->name, player->clubId, player->goals, player->assists};
        candidate.playerId = player->id;
        race.push_back(std::move(candidate));
    }
    race.push_back(std::move(hero));  // whoever draws level with the best wins nothing
    std::stable_sort(
        race.begin(), race.end(),
        [&](const AwardCandidate& a, const AwardCandidate& b) { return a.*figure > b.*figure; });
    if (race.size() > count) race.resize(count);
    return race;
}

}  // namespace AwardRaceService
