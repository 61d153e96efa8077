// What there is to bargain for in an offer: the points to spend, what the usual bonuses are worth,
// and what the hero has won.
#pragma once

#include <cstdint>
#include <string>

struct BalanceConfig;
struct CareerState;
struct ContractOffer;
struct PlayerState;
struct PositionDef;
enum class DemandLevel;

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
int64_t TrophyBonus(const ContractOffer& offer, const BalanceConfig& config);
int GuaranteeWeeks(const CareerState& career, const BalanceConfig& config);  // of certain starts
// His wage with so many percent more, in whole steps and up to the most that is ever asked.
int AskedPercent(int percent, const BalanceConfig& config);
int64_t AskedWage(const ContractOffer& offer, int percent, const BalanceConfig& config);

DemandLevel Lowered(DemandLevel level);
DemandLevel Raised(DemandLevel level);
// For each task that he fulfils, once he has let the club expect more of him.
int64_t TaskPremium(const ContractOffer& offer, const BalanceConfig& config);

std::string Summary(const ContractOffer& offer);  // empty when he has won nothing

}  // namespace NegotiationService
