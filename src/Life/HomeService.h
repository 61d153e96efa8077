// Improvements of the hero's home. There are none yet: it gives and costs nothing by itself.
#pragma once

#include <cstdint>

struct PlayerState;

namespace HomeService {

inline int64_t WeeklyUpkeep(const PlayerState&) {
    return 0;
}
inline float WeeklyEnergy(const PlayerState&) {
    return 0;
}

}  // namespace HomeService
