// The player of the month in the hero's league. A month is open from its first match until a later
// one is closed; its figures go with it, and the award stays.
#pragma once

#include <string>
#include <vector>

#include "Platform/Date.h"
#include "Records/Awards.h"

struct BalanceConfig;
struct Fixture;
struct LeagueState;
struct PlayerState;
struct PositionDef;
struct ScorerState;
struct WorldContext;
struct WorldState;

namespace MonthlyAwardService {

int Month(Date date);  // year × 100 + month

// What the race is judged by.
struct Judge {
    const WorldContext& world;
    const BalanceConfig& config;
    const std::vector<PositionDef>& positions;
};

// The named players of a match that comes, with what they have scored so far.
struct Snapshot {
    const Fixture* fixture;
    struct Player {
        const ScorerState* player;
        int goals, assists;
    };
    std::vector<Player> players;
};
// Of one match, or of the whole round that comes.
std::vector<Snapshot> Capture(WorldState& world, const LeagueState& division,
                              const Fixture* only = nullptr);

struct Round {
    const LeagueState& division;
    Date date;
    int season = 1;
};
// Of the hero in one of these matches.
struct HeroMatch {
    const PlayerState& hero;
    std::string clubId;
    float rating = 0;
    int goals = 0, assists = 0;
    int benchedId = 0;  // of the player whose place he had
};
// Counts what was played since the snapshots; each match once.
void Record(MonthlyAwardsState& awards, const std::vector<Snapshot>& before, const Round& round,
            const Judge& judge, const HeroMatch* heroMatch = nullptr);

// The race that runs in the hero's league; empty while he has not played that month.
std::vector<AwardCandidate> CurrentRace(const MonthlyAwardsState& awards, int month,
                                        const Judge& judge);
// Ends every month before this day; the awards that the hero was in the running for.
std::vector<MonthlyAwardRecord> CloseBefore(MonthlyAwardsState& awards, Date day,
                                            const Judge& judge);

}  // namespace MonthlyAwardService
