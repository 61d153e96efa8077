// What there is to bargain for in an offer: the points to spend, and what the usual bonuses are
// worth. The clauses themselves are still to come.
#pragma once

#include <cstdint>

struct BalanceConfig;
struct CareerState;
struct ContractOffer;
struct PlayerState;
struct PositionDef;

namespace NegotiationService {

int Budget(float margin, int reputation, bool isRenewal, const CareerState& career,
           const BalanceConfig& config);
// The club can promise him a place: nobody there is better.
bool GuaranteeAvailable(const PlayerState& player, const CareerState& career,
                        const PositionDef* position, float clubStrength, bool isRenewal,
                        const BalanceConfig& config);
void Apply(ContractOffer& offer);              // it is taken as it stands, without talks
int64_t BaseWage(const ContractOffer& offer);  // before the talks
// The usual amounts; the agent's share of the signing bonus comes on top.
int64_t SigningBonus(const ContractOffer& offer, float agentShare, const BalanceConfig& config);
int64_t MatchBonus(const ContractOffer& offer, const BalanceConfig& config);

}  // namespace NegotiationService
