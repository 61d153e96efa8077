// The tasks that a club sets the hero for a season: as many and as hard as the contract has it.
#pragma once

#include <vector>

struct BalanceConfig;
struct DemandContext;
struct DemandTask;
struct PositionDef;
class Random;
enum class DemandFamily;
enum class DemandLevel;

namespace DemandSet {

struct Player {
    int ovr = 0;
    float clubStrength = 0;
    const PositionDef* position = nullptr;
    bool canBeAmongBest = true;  // in the vote on the division's best
};
// Last season's families come again only when nothing else is left.
std::vector<DemandTask> Build(DemandLevel level, const Player& player, const DemandContext& season,
                              const std::vector<DemandFamily>& lastFamilies, Random& random,
                              const BalanceConfig& config);

}  // namespace DemandSet
