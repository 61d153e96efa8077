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
// What costs as much as so many weeks of his wage.
int64_t PriceInWages(const CareerState& career, float weeks, int64_t least);
std::string RateText(MoneySource source, const CountryDef* country, const BalanceConfig& config,
                     const CareerState& career);

}  // namespace IncomeService
