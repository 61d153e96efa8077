// What the hero does with his weeks, and the one attribute that he works on beside it.
#pragma once

#include <string>

struct BalanceConfig;
struct OriginDef;
struct PlayerState;
struct PositionDef;
enum class WeekFocus;

namespace WeekFocusService {

int WeeklyXp(WeekFocus focus, const BalanceConfig& config, float trainerBonus);
float RecoveryBonus(WeekFocus focus, const BalanceConfig& config);
std::string Title(WeekFocus focus);

}  // namespace WeekFocusService

// A tenth of a training week, and all that the trainer adds to it, goes into the chosen attribute.
namespace DevelopmentFocusService {

int Selected(const PlayerState& player);  // an AttributeType, or -1
int Progress(const PlayerState& player, int attribute);
int WeeklyBonus(int weeklyXp);
int WeeklyToFocus(int baseXp, int trainerXp);

struct Week {
    int gained = 0;    // points of the chosen attribute
    int toWallet = 0;  // experience for the hero to spend
};
Week ApplyWeek(PlayerState& player, int baseXp, int trainerXp, const BalanceConfig& config,
               const OriginDef* origin);
// Gives back what was collected for attributes that the position does not use.
bool NormalizeToPosition(PlayerState& player, const PositionDef* position);

}  // namespace DevelopmentFocusService
