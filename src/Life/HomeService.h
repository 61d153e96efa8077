// Improvements of the hero's home. They can't be bought yet, and cost and recover nothing.
#pragma once

#include <cstdint>

#include "Platform/Lists.h"
#include "Records/Hero.h"

// Saves keep its number.
enum class HomeUpgrade { Recovery = 1, Gym, Guest, FamilyRoom, Leisure, Showcase };

namespace HomeService {

inline bool Has(const PlayerState& player, HomeUpgrade upgrade) {
    return Contains(player.homeUpgrades, static_cast<int>(upgrade));
}
inline float RestMoraleBonus(const PlayerState& player) {
    return Has(player, HomeUpgrade::Leisure) ? 0.01f : 0;
}
inline int64_t WeeklyUpkeep(const PlayerState&) {
    return 0;
}
inline float WeeklyEnergy(const PlayerState&) {
    return 0;
}

}  // namespace HomeService
