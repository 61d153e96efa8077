#include "Hero/WeekFocusService.h"

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Hero/OriginService.h"
#include "Hero/TrainerService.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"

namespace WeekFocusService {

Xp WeeklyXp(WeekFocus focus, const PlayerState& player, const CareerState& career,
            const BalanceConfig& config, const OriginDef* origin) {
    if (focus != WeekFocus::Training) return {};
    const int plain = config.weeklyTrainingXp;
    const auto times = [plain](float by) { return RoundToInt(by * static_cast<float>(plain)); };
    return {times(OriginService::TrainingXpMultiplier(origin)),
            times(1 + TrainerService::WeeklyXpBonus(career, player)) - plain};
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
