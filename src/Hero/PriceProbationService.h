// The fans judge a new man by his fee for a while.
#pragma once

#include <cstdint>
#include <string>

struct BalanceConfig;
struct CareerState;
struct ContractOffer;
enum class PriceKind;

namespace PriceProbationService {

PriceKind KindOf(const ContractOffer& offer, float clubStrength, const BalanceConfig& config);
std::string CardLine(const ContractOffer& offer, float clubStrength, const BalanceConfig& config);
void Start(CareerState& career, PriceKind kind, int64_t fee, const BalanceConfig& config);
int ScaleFans(const CareerState& career, int fans, const BalanceConfig& config);
// Counts a match; after the last one the verdict.
std::string AfterMatch(CareerState& career, float ratingGap, const BalanceConfig& config);

}  // namespace PriceProbationService
