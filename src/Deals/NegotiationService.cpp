#include "Deals/NegotiationService.h"

#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Deals/AgentService.h"
#include "Hero/SquadService.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"

namespace NegotiationService {

int Budget(float margin, int reputation, bool isRenewal, const CareerState& career,
           const BalanceConfig& config) {
    const float points = config.negotiationPerMargin * margin +
                         config.negotiationPerReputation * static_cast<float>(reputation) +
                         static_cast<float>(isRenewal ? config.negotiationRenewalBonus : 0);
    return AgentService::NegotiationBonus(career) +
           std::clamp(RoundToInt(points), 0, config.negotiationBudgetCap);
}

bool GuaranteeAvailable(const PlayerState& player, const CareerState& career,
                        const PositionDef* position, float clubStrength, bool isRenewal,
                        const BalanceConfig& config) {
    const float rival = isRenewal ? static_cast<float>(career.rival.ovr)
                                  : clubStrength - config.rivalStrengthOffset;
    return rival <= SquadService::PlayerScore(player, &career, position, config);
}

void Apply(ContractOffer& offer) {
    offer.guaranteeWeeks = offer.negotiatedExtras = 0;
    offer.demandRaised = offer.releaseClause = false;
    offer.releaseFee = offer.isLoan ? 0 : offer.releaseOpening;
    if (offer.isLoan) offer.signingBonus = 0;
}

int64_t BaseWage(const ContractOffer& offer) {
    return offer.baseWage >= 1 ? offer.baseWage : offer.wagePerWeek;
}

int64_t SigningBonus(const ContractOffer& offer, float agentShare, const BalanceConfig& config) {
    return static_cast<int64_t>(static_cast<double>(offer.wagePerWeek) * config.signingBonusWeeks *
                                static_cast<double>(1 + agentShare));
}

int64_t MatchBonus(const ContractOffer& offer, const BalanceConfig& config) {
    return std::max<int64_t>(1, RoundToInt64(static_cast<double>(config.matchBonusShare) *
                                             static_cast<double>(offer.wagePerWeek)));
}

}  // namespace NegotiationService
