// The transfer window between clubs without a hero. All its moves are made when it is planned, and
// taken back at once: each is kept as a deal, and comes true on a Saturday of its own.
#pragma once

#include <string>
#include <unordered_set>
#include <vector>

#include "Platform/Date.h"
#include "Records/Players.h"

struct CareerState;
struct TransferWindowState;
struct WindowDeal;
struct WorldContext;
struct WorldState;
class Random;

namespace WorldWindowService {

// ---- Planning ----
struct Moves {
    int kind = 0;    // of the window, as CalendarService numbers them
    int season = 0;  // in summer the one that has just ended
    const std::vector<TransferRecord>& log;
    const std::unordered_set<std::string>&
        rememberedClubs;  // all of whose retired players are kept
};
std::vector<ScorerState> Snapshot(const WorldState& world);
// Turns whatever has changed since the snapshot into deals, and the world back to the snapshot.
void Capture(WorldState& world, const std::vector<ScorerState>& before, const Moves& moves);
void Schedule(WorldState& world, const std::vector<Date>& saturdays, Random& random);

// ---- Coming true ----
// Carries out the deals that are due; returns how many could be.
int Advance(const WorldContext& ctx, const CareerState* career, const std::string& heroLastName,
            int today);
// False when the deal falls through.
bool Execute(const WorldContext& ctx, WindowDeal& deal, const CareerState* career,
             const std::string& heroLastName);
void Prune(TransferWindowState& window, int today);

}  // namespace WorldWindowService
