#include "Hero/WeekFocusService.h"

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Records/Career.h"

namespace WeekFocusService {

float RecoveryBonus(WeekFocus focus, const BalanceConfig& config) {
    return focus == WeekFocus::Rest ? config.restRecoveryBonus : 0;
}
std::string Title(WeekFocus focus) {
    return L::T(focus == WeekFocus::Home   ? "ДОМ"
                : focus == WeekFocus::Rest ? "ОТДЫХ"
                                           : "ТРЕНИРОВКА");
}

}  // namespace WeekFocusService
