// The deals of a transfer window: which are still to come true, and what each of them is.
#pragma once

#include <cstdint>
#include <unordered_set>
#include <vector>

struct TransferRecord;
struct TransferWindowState;
struct WindowDeal;
struct WorldState;

namespace WorldWindowService {

bool IsPending(const WindowDeal& deal);
// Everybody whom a deal still moves: nothing else may.
std::unordered_set<int> PendingIds(const WorldState& world);
bool HasPending(const WorldState& world, int playerId);
bool AnyPending(const WorldState& world);
int SeasonOf(const TransferWindowState& window);  // that it strengthens clubs for; 0 for no window
bool IsTransfer(const WindowDeal& deal);          // not just a retirement
int64_t Fee(const WindowDeal& deal);
std::vector<TransferRecord>& LogOf(TransferWindowState& window);  // of the moves that have happened

}  // namespace WorldWindowService
