// What waits for the hero away from football, and news of it. There is no list of it yet.
#pragma once

struct CareerState;
enum class FreeTimeActivity;

namespace LifeDeedService {

inline bool HasNew(const CareerState&) { return false; }
inline void OnPlanEnded(CareerState&, FreeTimeActivity) {}

}  // namespace LifeDeedService
