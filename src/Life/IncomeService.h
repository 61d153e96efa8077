// What of a sum reaches the hero: his agent or marketer and the tax of his club's country take
// their shares first.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct BalanceConfig;
struct CareerState;
struct CountryDef;
struct PlayerState;
struct SponsorDef;

enum class MoneySource { Football, Endorsement, Private };

namespace IncomeService {

int64_t TakenOf(int64_t gross, float share);  // to the coin
float ShareOf(MoneySource source, const CareerState& career);
float TaxRate(const CountryDef* country, const BalanceConfig& config);
int64_t Net(int64_t gross, MoneySource source, const CountryDef* country,
            const BalanceConfig& config, const CareerState& career);
int64_t WeeklyNet(const PlayerState& player, const CareerState& career, const CountryDef* country,
                  const BalanceConfig& config, const std::vector<SponsorDef>& sponsors);
std::string RateText(MoneySource source, const CountryDef* country, const BalanceConfig& config,
                     const CareerState& career);

}  // namespace IncomeService
