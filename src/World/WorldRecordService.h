// The records of the world: most goals in a season of each division and in a career, most golden
// balls, the highest fee. A new world begins with holders that nobody has seen play.
#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "Records/Report.h"

struct BalanceConfig;
struct CareerState;
struct PlayerState;
struct ScorerState;
struct WorldContext;
struct WorldRecord;
struct WorldState;

namespace WorldRecordService {

constexpr std::string_view CareerGoalsKey = "career_goals", BallonKey = "ballon", FeeKey = "fee";
std::string SeasonKey(std::string_view leagueId);
const WorldRecord* Find(const WorldState& world, std::string_view key);  // or none

// Adds the records that are missing.
void Seed(const WorldContext& ctx, const BalanceConfig& config);

// The best scorer of each division, by its league id; to be asked before the leagues turn.
using Tops = std::vector<std::pair<std::string, const ScorerState*>>;
Tops SeasonTops(WorldState& world);

struct HeroYear {  // of a hero who has just ended a season
    const CareerState& career;
    const PlayerState& player;
    int leagueGoals = 0;  // in the league where he ended it
    int goldenBalls = 0;  // of his whole career
};
// Whoever was better than a record now holds it. Returns the lines of those that the hero broke;
// without a hero there are none.
ReportLines CloseSeason(const WorldContext& ctx, int closedSeason, const Tops& tops,
                        const HeroYear* hero);

struct Purchase {
    std::string name;
    int playerId = 0;
    std::string clubId;  // of the buyer
    int64_t fee = 0;
    int year = 0;
    bool hero = false;
};
int64_t FeeRecord(const WorldState& world);  // 0 when there is none
// Notes a higher one; a line when it is the hero's.
std::string Fee(WorldState& world, const Purchase& purchase);

// How many more goals would make the hero's season the record of a division; 0 when it is his own,
// or when he has not begun.
int GoalsToLeagueRecord(const WorldState& world, std::string_view leagueId, int heroGoals);
// The record of a division, and how far the hero is from it.
std::string LeagueLine(const WorldState& world, std::string_view leagueId, int heroGoals);

}  // namespace WorldRecordService
