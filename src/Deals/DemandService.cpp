#include "Deals/DemandService.h"

#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Records/Career.h"

namespace DemandService {

DemandLevel LevelFor(float overRival) {
    return overRival >= 8    ? DemandLevel::Leader
           : overRival >= 1  ? DemandLevel::Starter
           : overRival >= -6 ? DemandLevel::Squad
                             : DemandLevel::Rotation;
}

bool BlocksRenewal(const CareerState& career) {
    return career.demand.lastVerdict == DemandVerdict::Poor ||
           career.demand.lastVerdict == DemandVerdict::Empty;
}

float LevelOverClub(int ovr, float clubStrength) {
    return std::clamp(static_cast<float>(ovr) - clubStrength, -20.0f, 20.0f);
}

float PersonalFactor(int ovr, float clubStrength, const BalanceConfig& config) {
    return std::max(0.3f, 1 + LevelOverClub(ovr, clubStrength) * config.demandLevelSlope);
}

}  // namespace DemandService
