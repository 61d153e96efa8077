#include "Hero/EventHistory.h"

#include "Records/Career.h"

namespace EventHistory {

const EventStamp* Find(const CareerState& career, std::string_view id) {
    for (const EventStamp& stamp : career.recentEvents)
        if (stamp.id == id) return &stamp;
    return nullptr;
}

int LastSeason(const CareerState& career, std::string_view id) {
    const EventStamp* stamp = Find(career, id);
    return stamp ? stamp->season : -1;
}

int Count(const CareerState& career, std::string_view id) {
    const EventStamp* stamp = Find(career, id);
    return stamp ? std::max(1, stamp->count) : 0;
}

bool IsFresh(const CareerState& career, std::string_view id, int repeatSeasons) {
    const int last = LastSeason(career, id);
    return last < 0 || career.season - last >= repeatSeasons;
}

void Remember(CareerState& career, std::string_view id) {
    if (id.empty()) return;
    for (EventStamp& stamp : career.recentEvents) {
        if (stamp.id != id) continue;
        stamp.season = career.season;
        stamp.count = std::max(1, stamp.count) + 1;
        return;
    }
    career.recentEvents.push_back({std::string(id), career.season, 1});
}

}  // namespace EventHistory
