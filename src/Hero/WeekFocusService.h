// What the hero does with his weeks.
#pragma once

#include <string>

struct BalanceConfig;
enum class WeekFocus;

namespace WeekFocusService {

// The experience of a week: what he trains by himself, and what his trainer adds.
struct Xp {
    int own = 0, byTrainer = 0;
};
float RecoveryBonus(WeekFocus focus, const BalanceConfig& config);
std::string Title(WeekFocus focus);

}  // namespace WeekFocusService
