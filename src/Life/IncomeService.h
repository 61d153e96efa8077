// What of a sum reaches the hero: his agent or marketer and the tax of his club's country take
// their shares first.
#pragma once

#include <cstdint>
#include <string>

struct BalanceConfig;
struct CareerState;
struct CountryDef;

enum class MoneySource { Football, Endorsement, Private };

namespace IncomeService {

int64_t TakenOf(int64_t gross, float share);  // to the coin
float ShareOf(MoneySource source, const CareerState& career);
float TaxRate(const CountryDef* country, const BalanceConfig& config);
int64_t Net(int64_t gross, MoneySource source, const CountryDef* country,
            const BalanceConfig& config, const CareerState& career);
int64_t WeeklyNet(const CareerState& career, int64_t fromBrands, const CountryDef* country,
                  const BalanceConfig& config);
std::string RateText(MoneySource source, const CountryDef* country, const BalanceConfig& config,
                     const CareerState& career);

}  // namespace IncomeService
