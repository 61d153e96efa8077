#include "Deals/MarketerService.h"

#include "Data/BalanceConfig.h"
#include "Records/Career.h"

namespace MarketerService {

float Commission(const CareerState& career) {
    return career.marketer ? career.marketer->commission : 0;
}
float ChanceMultiplier(const CareerState& career, const BalanceConfig& config) {
    return career.marketer ? career.marketer->sponsorChanceMultiplier
                           : config.sponsorChanceNoMarketer;
}
int ReputationCut(const CareerState& career) {
    return career.marketer ? career.marketer->sponsorReputationCut : 0;
}

}  // namespace MarketerService
