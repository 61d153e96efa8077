// The few names that are shown beside an award.
#pragma once

#include <vector>

#include "Records/Awards.h"

struct ScorerState;
namespace SeasonScoreService {
struct Line;
}

namespace AwardRaceService {

constexpr int Places = 3;

std::vector<AwardCandidate> Take(const std::vector<SeasonScoreService::Line>& race, size_t count);
std::vector<AwardCandidate> Defenders(const std::vector<SeasonScoreService::Line>& race,
                                      size_t count);
// The hero among the world's best by goals or assists, behind those who are as good.
std::vector<AwardCandidate> Scorers(const std::vector<ScorerState*>& world, AwardCandidate hero,
                                    int AwardCandidate::*figure, size_t count);

}  // namespace AwardRaceService
