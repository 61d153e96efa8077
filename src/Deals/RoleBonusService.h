// The bonuses of a contract that belong to the hero's position: the club chooses them, and pays for
// each match in which he earns them.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

struct BalanceConfig;
struct BonusClause;
struct CareerState;
struct ContractOffer;
struct MatchResult;
struct PositionDef;
enum class BonusKind;
enum class ClubPayStyle;

namespace RoleBonusService {

// The same for a club all season long, however often it makes its offer.
std::vector<BonusKind> Pick(std::string_view positionId, ClubPayStyle style,
                            const std::string& clubId, int season);
// Together they are worth what a plain bonus for goals would be.
void Build(ContractOffer& offer, const PositionDef* position, const std::string& clubId, int season,
           const BalanceConfig& config);

int Hits(const BonusClause& clause, const MatchResult& result);            // how often he earned it
int64_t MatchMoney(const MatchResult& result, const CareerState& career);  // before tax
std::vector<std::string> HitTitles(const MatchResult& result, const CareerState& career);

}  // namespace RoleBonusService
