// The bonuses of a contract for what the team reaches. Answers neutrally: its rules are still to
// come.
#pragma once

#include <cstdint>
#include <string>

struct BalanceConfig;
struct ContractOffer;
enum class ClubFinanceLevel;

namespace TeamBonusService {

// The club that offers them.
struct Situation {
    int rank = 0, clubs = 0;  // by strength in its league, 1 for the strongest
    ClubFinanceLevel level{};
    float relegation = 0;      // the chance of it
    int continentalSlots = 0;  // of its country, 0 below the top division
};
inline void Build(ContractOffer& /*offer*/, const Situation& /*situation*/,
                  const std::string& /*positionId*/, const std::string& /*clubId*/, int /*season*/,
                  const BalanceConfig& /*config*/) {}
// What of the weekly wage has paid for them.
inline int64_t WageCut(const ContractOffer& /*offer*/, const BalanceConfig& /*config*/) {
    return 0;
}

}  // namespace TeamBonusService
