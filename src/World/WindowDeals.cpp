#include "World/WindowDeals.h"

#include "Platform/Lists.h"
#include "Records/World.h"
#include "Season/CalendarService.h"

namespace WorldWindowService {

bool IsPending(const WindowDeal& deal) {
    return !deal.done && !deal.off;
}

std::unordered_set<int> PendingIds(const WorldState& world) {
    std::unordered_set<int> ids;
    for (const WindowDeal& deal : world.window.deals)
        if (IsPending(deal))
            for (const WindowSlot& slot : deal.slots)
                ids.insert({slot.beforeId, slot.afterId});
    return ids;
}

bool HasPending(const WorldState& world, int playerId) {
    return playerId > 0 && PendingIds(world).contains(playerId);
}

bool AnyPending(const WorldState& world) {
    return FirstOf(world.window.deals, IsPending) != nullptr;
}

int SeasonOf(const TransferWindowState& window) {
    if (window.kind == 0) return 0;
    return window.kind == CalendarService::SummerWindow ? window.season + 1 : window.season;
}

bool IsTransfer(const WindowDeal& deal) {
    return !deal.records.empty();
}

int64_t Fee(const WindowDeal& deal) {
    int64_t fee = 0;
    for (const TransferRecord& move : deal.records)
        fee += move.fee;
    return fee;
}

std::vector<TransferRecord>& LogOf(TransferWindowState& window) {
    return window.kind == CalendarService::WinterWindow ? window.winterLog : window.summerLog;
}

}  // namespace WorldWindowService
