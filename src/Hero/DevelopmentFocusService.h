// The one attribute that the hero works on: a tenth of a training week, and all that the trainer
// adds to it, goes into it.
#pragma once

struct BalanceConfig;
struct OriginDef;
struct PlayerState;
struct PositionDef;

namespace WeekFocusService {
struct Xp;
}

namespace DevelopmentFocusService {

int Selected(const PlayerState& player);  // an AttributeType, or -1
int Progress(const PlayerState& player, int attribute);
int WeeklyBonus(int weeklyXp);
int WeeklyToFocus(const WeekFocusService::Xp& xp);

struct Week {
    int gained = 0;    // points of the chosen attribute
    int toWallet = 0;  // experience for the hero to spend
};
Week ApplyWeek(PlayerState& player, const WeekFocusService::Xp& xp, const BalanceConfig& config,
               const OriginDef* origin);
// Gives back what was collected for attributes that the position does not use.
bool NormalizeToPosition(PlayerState& player, const PositionDef* position);

}  // namespace DevelopmentFocusService
