// Which situations and interviews the hero has already lived through, and the draw that prefers
// the fresh ones.
#pragma once

#include <algorithm>
#include <string_view>
#include <vector>

#include "Platform/Random.h"

struct CareerState;
struct EventStamp;

namespace EventHistory {

const EventStamp* Find(const CareerState& career, std::string_view id);  // or none
int LastSeason(const CareerState& career, std::string_view id);          // -1 when it never came
int Count(const CareerState& career, std::string_view id);
bool IsFresh(const CareerState& career, std::string_view id, int repeatSeasons);
void Remember(CareerState& career, std::string_view id);

// Draws by weight among the fresh ones; when none is fresh, among those that came longest ago.
template <class Def, class Weight>
const Def* Pick(const std::vector<const Def*>& eligible, const CareerState& career,
                int repeatSeasons, Random& random, Weight weightOf) {
    if (eligible.empty()) return nullptr;
    std::vector<const Def*> candidates;
    const auto take = [&](auto test) {
        std::copy_if(eligible.begin(), eligible.end(), std::back_inserter(candidates), test);
    };
    take([&](const Def* def) { return IsFresh(career, def->id, repeatSeasons); });
    if (candidates.empty()) {
        int oldest = LastSeason(career, eligible.front()->id);
        for (const Def* def : eligible)
            oldest = std::min(oldest, LastSeason(career, def->id));
        take([&](const Def* def) { return LastSeason(career, def->id) == oldest; });
    }
    const auto drawn = random.ByWeight(candidates, [&](const Def* def) { return weightOf(*def); });
    return drawn ? *drawn : random.OneOf(candidates);
}

}  // namespace EventHistory
