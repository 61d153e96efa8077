// The hero's agent: what he takes and what he gives. Without one all of it is neutral.
#pragma once

#include <cstdint>

struct BalanceConfig;
struct CareerState;

namespace AgentService {

float Commission(const CareerState& career);
int64_t CommissionTaken(int64_t gross, const CareerState& career);
int64_t DealCut(const CareerState& career, int64_t wagePerWeek, const BalanceConfig& config);
float ForeignGateCut(const CareerState& career);
float OfferBoost(const CareerState& career, const BalanceConfig& config);  // of clubs he answered
int NegotiationBonus(const CareerState& career);
float SigningShare(const CareerState& career);
int GuaranteeWeeksBonus(const CareerState& career);

}  // namespace AgentService
