// What the markets of agents, marketers and trainers have in common.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

class NameDealer;
class Random;
struct BalanceConfig;
struct CareerState;
struct NameBankDef;

// What somebody who offers himself is made with.
struct StaffMarket {
    const NameBankDef& names;
    Random& random;
    const BalanceConfig& config;
    NameDealer* dealer = nullptr;
    std::vector<std::string> taken = {};  // surnames of those whom the hero has met on the markets
};

namespace MarketRoll {

std::string NameOf(const StaffMarket& market, std::string_view otherwise);

// Mostly the tier that the hero can reach, now and then one or two beside it.
int TierWithTail(Random& random, int reach, int least, int most);
int64_t StaffFee(int64_t base, const CareerState& career, const BalanceConfig& config);
double TrainerPriceScale(const CareerState& career, const BalanceConfig& config);

}  // namespace MarketRoll
