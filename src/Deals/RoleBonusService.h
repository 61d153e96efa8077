// The bonuses of a contract that belong to the hero's position. Answers neutrally: its rules are
// still to come.
#pragma once

#include <string>

struct BalanceConfig;
struct BonusClause;
struct ContractOffer;
struct PositionDef;

namespace RoleBonusService {

inline void Build(ContractOffer& /*offer*/, const PositionDef* /*position*/,
                  const std::string& /*clubId*/, int /*season*/, const BalanceConfig& /*config*/) {}
// What a clause pays over the whole contract.
inline double Expected(const BonusClause& /*clause*/, const PositionDef* /*position*/,
                       const ContractOffer& /*offer*/, const BalanceConfig& /*config*/) {
    return 0;
}

}  // namespace RoleBonusService
