#include "Hero/WeekFocusService.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"

namespace WeekFocusService {

int WeeklyXp(WeekFocus focus, const BalanceConfig& config, float trainerBonus) {
    if (focus != WeekFocus::Training) return 0;
    return RoundToInt((1 + std::max(0.0f, trainerBonus)) *
                      static_cast<float>(config.weeklyTrainingXp));
}
float RecoveryBonus(WeekFocus focus, const BalanceConfig& config) {
    return focus == WeekFocus::Rest ? config.restRecoveryBonus : 0;
}
std::string Title(WeekFocus focus) {
    return L::T(focus == WeekFocus::Home   ? "ДОМ"
                : focus == WeekFocus::Rest ? "ОТДЫХ"
                                           : "ТРЕНИРОВКА");
}

}  // namespace WeekFocusService
