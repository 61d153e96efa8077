// What the hero does with his weeks.
#pragma once

#include <string>

struct BalanceConfig;
enum class WeekFocus;

namespace WeekFocusService {

int WeeklyXp(WeekFocus focus, const BalanceConfig& config, float trainerBonus);
float RecoveryBonus(WeekFocus focus, const BalanceConfig& config);
std::string Title(WeekFocus focus);

}  // namespace WeekFocusService
