// What a club pays a week: by its strength, the footballer's name and age, and its country's
// wealth.
#pragma once

#include <cstdint>

struct BalanceConfig;
struct CountryDef;

namespace WageService {

float Prime(int age, int reputation, const BalanceConfig& config);
float Wealth(const CountryDef* country, const BalanceConfig& config);
double Floor(float clubStrength, const BalanceConfig& config);
int64_t Round(int64_t wage);

struct Worth {
    float appeal = 0, prime = 1, wealth = 1;
};
int64_t Weekly(float clubStrength, const Worth& worth, const BalanceConfig& config);

}  // namespace WageService
