#include "Life/IncomeService.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Data/WorldDef.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"

namespace IncomeService {

int64_t TakenOf(int64_t gross, float share) {
    return gross < 1 ? 0 : RoundToInt64(static_cast<double>(gross) * static_cast<double>(share));
}

float ShareOf(MoneySource source, const CareerState& career) {
    if (source == MoneySource::Football) return career.agent ? career.agent->commission : 0;
    return source == MoneySource::Endorsement && career.marketer ? career.marketer->commission : 0;
}

float TaxRate(const CountryDef* country, const BalanceConfig& config) {
    const int prestige = country ? country->prestige : 3;
    return std::clamp(config.taxBase + static_cast<float>(prestige) * config.taxPerPrestige, 0.0f,
                      1.0f);
}

int64_t Net(int64_t gross, MoneySource source, const CountryDef* country,
            const BalanceConfig& config, const CareerState& career) {
    if (gross < 1) return gross;
    const float taken = std::clamp(ShareOf(source, career) + TaxRate(country, config), 0.0f, 1.0f);
    return RoundToInt64(static_cast<double>((1 - taken) * static_cast<float>(gross)));
}

int64_t WeeklyNet(const CareerState& career, int64_t fromBrands, const CountryDef* country,
                  const BalanceConfig& config) {
    return Net(career.wagePerWeek, MoneySource::Football, country, config, career) +
           Net(fromBrands, MoneySource::Endorsement, country, config, career);
}

int64_t PriceInWages(const CareerState& career, float weeks, int64_t least) {
    return std::max(
        least, RoundToInt64(static_cast<double>(static_cast<float>(career.wagePerWeek) * weeks)));
}

std::string RateText(MoneySource source, const CountryDef* country, const BalanceConfig& config,
                     const CareerState& career) {
    const float share = ShareOf(source, career), tax = TaxRate(country, config);
    if (share <= 0) return L::F("налог {0:P0}", tax);
    const char* who = source == MoneySource::Endorsement ? "маркетолог" : "агент";
    return L::F("{0} {1:P0} + налог {2:P0}", L::T(who), share, tax);
}

}  // namespace IncomeService
