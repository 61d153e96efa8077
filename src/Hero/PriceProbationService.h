// The fans judge a new man by his fee for a while.
#pragma once

#include <cstdint>
#include <string>

struct BalanceConfig;
struct CareerState;
struct ContractOffer;
enum class PriceKind;

namespace PriceProbationService {

// Beside the highest fee that his new club would pay for anybody.
PriceKind KindOf(const ContractOffer& offer, int64_t highest, const BalanceConfig& config);
std::string CardLine(const ContractOffer& offer, int64_t highest, const BalanceConfig& config);
void Start(CareerState& career, PriceKind kind, int64_t fee, const BalanceConfig& config);
int ScaleFans(const CareerState& career, int fans, const BalanceConfig& config);
// Counts a match; after the last one the verdict, and what the fans' trust gains by it.
struct Verdict {
    std::string line;
    int fans = 0;
};
Verdict AfterMatch(CareerState& career, float ratingGap, const BalanceConfig& config);

}  // namespace PriceProbationService
