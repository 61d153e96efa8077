// The lives of the world's players: how they grow and decline, when they retire and who takes their
// places.
#pragma once

#include <string>
#include <unordered_set>
#include <vector>

#include "Records/Players.h"

struct BalanceConfig;
struct CareerState;
struct NameBankDef;
struct WorldContext;
struct WorldState;
class Random;

namespace WorldPlayersService {

constexpr int RetirementNewsLimit = 4;
constexpr int MaxBallonDorAge = 34;

int GrowthFor(int age, Random& random);
double RetireChance(int age);

struct YearInput {
    const WorldContext& ctx;
    const BalanceConfig& config;
    const CareerState* career;  // none in a world without a hero
    std::string heroLastName;
    const NameBankDef& fallbackBank;
};
// Everybody ages at once; who moves and who retires is left to the transfer window.
void Summer(const YearInput& input, int closedSeason, Random& random);
void Winter(const YearInput& input, int season, Random& random);
bool FirstWinter(const WorldState& world);  // nobody has moved yet
void RememberLeader(WorldState& world, const CareerState* career);
std::unordered_set<std::string> HeroClubs(const CareerState* career);
std::vector<RetiredStar> RetirementNews(std::vector<RetiredStar> candidates,
                                        const CareerState* career, const WorldContext& ctx);

void KeepLife(const WorldState& old, WorldState& fresh);

}  // namespace WorldPlayersService
