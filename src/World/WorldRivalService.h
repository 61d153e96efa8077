// The rival for the hero's place as a named player of the world: the man who fills that place in
// his club's squad. He grows, scores, moves and retires like everybody else.
#pragma once

#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

#include "Context/WorldContext.h"

struct BalanceConfig;
struct CareerState;
struct MatchScorer;
struct ScorerState;
struct WorldState;

namespace WorldRivalService {

// Whose rival he is. Nobody for the hero's place bears his surname or the coach's.
struct Hero {
    CareerState& career;
    WorldContext ctx;
    const BalanceConfig& config;
    std::string_view positionId, lastName;
};

bool Active(const WorldState& world);  // its players are people
int SlotForPosition(std::string_view positionId, const WorldState& world);

void Bind(const Hero& hero);  // to whoever fills the hero's place
bool PersonMissing(WorldState& world, const CareerState& career);
// The rival and his successor: the window leaves them where they are. Nobody without a career.
std::unordered_set<int> Pinned(const WorldState& world, const CareerState* career);

// ---- His level ----
bool StrengthLive(const WorldState& world, const CareerState& career);  // follows his player's
void SyncStrength(const Hero& hero);

// ---- In a match ----
std::vector<MatchScorer> TeamScorers(WorldState& world, const CareerState& career);
std::string MatchRival(WorldState& world, const CareerState& career);  // empty when he can't play

// ---- When he goes ----
std::string AfterSummer(const Hero& hero);  // a line when he has ended his career
struct Move {
    std::string otherClubId;          // empty when nobody could change places with him
    ScorerState* incoming = nullptr;  // now in the hero's club
    explicit operator bool() const { return incoming; }
};
Move Depart(const Hero& hero);                    // he wants to play
Move Upgrade(const Hero& hero, int oldPlayerId);  // the club wants somebody better

}  // namespace WorldRivalService
