// The lives of the world's players: where they come from, how they grow and decline, when they
// retire and who takes their places.
#pragma once

#include <string>
#include <unordered_set>
#include <vector>

#include "Records/Players.h"

struct BalanceConfig;
struct CareerState;
struct CountryDef;
struct NameBankDef;
struct WorldContext;
struct WorldDef;
struct WorldState;
class Random;
class SquadLayout;
namespace SeasonScoreService {
struct Line;
}

namespace WorldPlayersService {

constexpr int MinOvr = 35, MaxOvr = 95;
constexpr int ArchiveLimit = 300;  // retired players who are remembered
constexpr int RetirementNewsLimit = 4;
constexpr int MaxBallonDorAge = 34;

// ---- A new player ----
std::string PickNationality(const CountryDef* clubCountry, const WorldDef& world, Random& random);
int StartAge(int slot, Random& random, const SquadLayout& layout);
int StartOvr(float clubStrength, int slot, int age, Random& random, const SquadLayout& layout);
void Endow(ScorerState& player, const WorldContext& ctx, int slot, int age, Random& random);

// He played before the hero's first season, and nobody has counted what he did until then.
bool HasUncountedPast(int age, int season);

// ---- A year ----
int GrowthFor(int age, Random& random);
double RetireChance(int age);
bool IsNotable(const ScorerState& player);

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
void Archive(WorldState& world, RetiredStar star);
std::vector<RetiredStar> RetirementNews(std::vector<RetiredStar> candidates,
                                        const CareerState* career, const WorldContext& ctx);

std::vector<std::string> TopDivisionIds(const WorldContext& ctx);
struct SeasonAwards {
    const std::vector<std::string>* topDivisionIds = nullptr;
    const SeasonScoreService::Line* playerOfSeason = nullptr;          // of the hero's league
    const std::vector<SeasonScoreService::Line>* ballonDor = nullptr;  // the best first
    std::string heroBootDivisionId;  // where the hero won the golden boot, or empty
};
void CountAwards(WorldState& world, const SeasonAwards& awards);
void KeepLife(const WorldState& old, WorldState& fresh);
void AddTrail(ScorerState& player, const std::string& clubId);

}  // namespace WorldPlayersService
