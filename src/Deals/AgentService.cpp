#include "Deals/AgentService.h"

#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"

namespace AgentService {

float Commission(const CareerState& career) {
    return career.agent ? career.agent->commission : 0;
}
int64_t CommissionTaken(int64_t gross, const CareerState& career) {
    if (gross < 1) return 0;
    return RoundToInt64(static_cast<double>(static_cast<float>(gross) * Commission(career)));
}
int64_t DealCut(const CareerState& career, int64_t wagePerWeek, const BalanceConfig& config) {
    if (!career.agent || wagePerWeek < 1) return 0;
    return std::max<int64_t>(0, wagePerWeek * config.agentDealCutWeeks);
}

float ForeignGateCut(const CareerState& career) {
    return career.agent ? career.agent->foreignGateCut : 0;
}
float OfferBoost(const CareerState& career, const BalanceConfig& config) {
    return career.agent ? career.agent->interestOfferBoost : config.interestRespondedOfferBoost;
}
int NegotiationBonus(const CareerState& career) {
    return career.agent ? career.agent->negotiationBonus : 0;
}
float SigningShare(const CareerState& career) {
    return career.agent ? career.agent->signingBonusShare : 0;
}
int GuaranteeWeeksBonus(const CareerState& career) {
    return career.agent ? career.agent->guaranteeWeeksBonus : 0;
}

}  // namespace AgentService
