// What clubs pay each other for the hero.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

struct BalanceConfig;
struct ContractOffer;
struct WorldState;
class Random;

namespace TransferFeeService {

int64_t PlainFee(int64_t value, int seasonsLeft, const BalanceConfig& config);
int64_t Fee(int64_t value, int seasonsLeft, Random& random, const BalanceConfig& config);
int64_t MaxFee(float clubStrength, const BalanceConfig& config);  // the most a club can pay
int64_t LoanBuyoutFee(int64_t value, const BalanceConfig& config);
int64_t SeasonJoinFee(int64_t joinFee, bool onLoan);  // that a season's record tells
bool IsPaid(const ContractOffer& offer);

struct Sale {
    int64_t value = 0;
    int seasonsLeft = 0;
    int64_t releaseFee = 0;
    std::string sellerId;
};
// Whatever he costs that day.
bool CanPay(const std::string& clubId, float strength, const Sale& sale, WorldState& world,
            const BalanceConfig& config);
// Prices a window's offers; those that their clubs can't pay are taken out and returned.
std::vector<ContractOffer> Apply(std::vector<ContractOffer>& offers, const Sale& sale,
                                 const std::function<float(const std::string&)>& strength,
                                 WorldState& world, Random& random, const BalanceConfig& config);

}  // namespace TransferFeeService
