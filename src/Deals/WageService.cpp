#include "Deals/WageService.h"

#include <algorithm>
#include <cmath>

#include "Core/Money.h"
#include "Data/BalanceConfig.h"
#include "Data/WorldDef.h"
#include "Platform/Rounding.h"

namespace WageService {

float Prime(int age, int reputation, const BalanceConfig& config) {
    const int years = config.wagePrimeFullAge - config.wagePrimeStartAge;
    const float grown = years == 0 ? 0
                                   : std::clamp(static_cast<float>(age - config.wagePrimeStartAge) /
                                                    static_cast<float>(years),
                                                0.0f, 1.0f);
    const auto pivot = static_cast<float>(std::max(1, config.wagePrimeNamePivot));
    const float name = std::clamp(static_cast<float>(reputation) / pivot, 0.0f, 1.0f);
    return config.wagePrimeFloor +
           (1 - config.wagePrimeFloor) *
               std::clamp(grown + name * config.wagePrimeNameShare, 0.0f, 1.0f);
}

float Wealth(const CountryDef* country, const BalanceConfig& config) {
    const auto& wealth = config.wageWealthByPrestige;
    if (!country || wealth.empty()) return 1;
    if (country->wageWealth > 0) return country->wageWealth;
    const int index = std::clamp(country->prestige - 1, 0, static_cast<int>(wealth.size()) - 1);
    return wealth[static_cast<size_t>(index)];
}

double Floor(float clubStrength, const BalanceConfig& config) {
    const float doublings = (clubStrength - config.wageFloorAnchorStrength) /
                            std::max(1.0f, config.wageFloorDoublingStrength);
    const double most = std::max(1.0, static_cast<double>(config.wageFloorMaxMultiplier));
    return std::clamp(std::exp2(static_cast<double>(doublings)), 1.0, most) *
           static_cast<double>(config.startWagePerWeek);
}

int64_t Round(int64_t wage) {
    const int64_t step = wage < 1'000     ? 10
                         : wage < 5'000   ? 100
                         : wage < 20'000  ? 500
                         : wage < 100'000 ? 1'000
                                          : 5'000;
    return Money::InSteps(wage, step);
}

int64_t Weekly(float clubStrength, const Worth& worth, const BalanceConfig& config) {
    const float strength = (clubStrength - static_cast<float>(config.wagePivotStrength)) /
                           std::max(0.5f, config.wageDoublingStrength);
    const float appeal = std::clamp(
        std::exp2((worth.appeal - clubStrength) / std::max(1.0f, config.wageAppealDoubling)),
        config.wageAppealMin, config.wageAppealMax);
    const double raw = std::exp2(static_cast<double>(strength)) *
                       static_cast<double>(config.wageAtPivot) * static_cast<double>(appeal) *
                       static_cast<double>(std::clamp(worth.prime, 0.01f, 1.0f));
    const double wage = std::max(Floor(clubStrength, config), raw) *
                        static_cast<double>(std::clamp(worth.wealth, 0.01f, 1.0f));
    return Round(RoundToInt64(wage));
}

}  // namespace WageService
