// What the markets of agents, marketers and trainers have in common.
#pragma once

#include <cstdint>

struct BalanceConfig;
struct CareerState;
class Random;

namespace MarketRoll {

// Mostly the tier that the hero can reach, now and then one or two beside it.
int TierWithTail(Random& random, int reach, int least, int most);
int64_t StaffFee(int64_t base, const CareerState& career, const BalanceConfig& config);
double TrainerPriceScale(const CareerState& career, const BalanceConfig& config);

}  // namespace MarketRoll
