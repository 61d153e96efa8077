#include "Deals/DemandService.h"

#include <algorithm>
#include <utility>

#include "Core/L.h"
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

void OnContractSigned(CareerState& career, DemandLevel level, int64_t premiumPerTask) {
    DemandState demand;
    demand.level = level;
    demand.premiumPerTask = premiumPerTask;
    demand.lastFamilies = std::move(career.demand.lastFamilies);
    career.demand = std::move(demand);
}

std::string LevelTitle(DemandLevel level) {
    switch (level) {
        case DemandLevel::Rotation:
            return L::T("нужен игрок ротации");
        case DemandLevel::Squad:
            return L::T("нужен игрок состава");
        case DemandLevel::Starter:
            return L::T("нужен игрок основы");
        case DemandLevel::Leader:
            return L::T("нужен лидер");
        case DemandLevel::None:
            break;
    }
    return L::T("об ожиданиях не говорили");
}

float LevelOverClub(int ovr, float clubStrength) {
    return std::clamp(static_cast<float>(ovr) - clubStrength, -20.0f, 20.0f);
}

float PersonalFactor(int ovr, float clubStrength, const BalanceConfig& config) {
    return std::max(0.3f, 1 + LevelOverClub(ovr, clubStrength) * config.demandLevelSlope);
}

}  // namespace DemandService
