#include "Hero/DevelopmentFocusService.h"

#include <algorithm>
#include <utility>

#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Hero/TrainingService.h"
#include "Hero/WeekFocusService.h"
#include "Platform/Rounding.h"
#include "Records/Hero.h"

namespace DevelopmentFocusService {

int Selected(const PlayerState& player) {
    const int attribute = player.developmentFocus - 1;
    return attribute >= 0 && attribute < AttributeCount ? attribute : -1;
}

int Progress(const PlayerState& player, int attribute) {
    const auto& pools = player.developmentFocusXp;
    if (attribute < 0 || attribute >= static_cast<int>(pools.size())) return 0;
    return std::max(0, pools[static_cast<size_t>(attribute)]);
}

int WeeklyBonus(int weeklyXp) {
    return weeklyXp < 1 ? 0 : std::max(1, RoundToInt(static_cast<float>(weeklyXp) * 0.1f));
}
int WeeklyToFocus(const WeekFocusService::Xp& xp) {
    return WeeklyBonus(xp.own) + xp.byTrainer;
}

// Raises the attribute for as long as the pool pays for it.
static int SpendPool(PlayerState& player, int attribute, int& pool, const BalanceConfig& config,
                     const OriginDef* origin) {
    int& value = player.attributes[static_cast<size_t>(attribute)];
    int gained = 0;
    while (value < TrainingService::BestAttribute) {
        const int cost = TrainingService::UpgradeCost(value, static_cast<AttributeType>(attribute),
                                                      config, origin);
        if (cost < 1 || pool < cost) break;
        pool -= cost;
        ++value;
        ++gained;
    }
    if (value >= TrainingService::BestAttribute) pool = 0;
    return gained;
}

Week ApplyWeek(PlayerState& player, const WeekFocusService::Xp& xp, const BalanceConfig& config,
               const OriginDef* origin) {
    const int focus = Selected(player);
    if (focus < 0 || xp.own < 1 ||
        player.attributes[static_cast<size_t>(focus)] >= TrainingService::BestAttribute)
        return {0, xp.own + xp.byTrainer};
    auto& pools = player.developmentFocusXp;
    if (pools.size() < AttributeCount) pools.resize(AttributeCount);
    int& pool = pools[static_cast<size_t>(focus)];
    pool = std::max(0, pool) + WeeklyToFocus(xp);
    return {SpendPool(player, focus, pool, config, origin), xp.own};
}

bool NormalizeToPosition(PlayerState& player, const PositionDef* position) {
    if (!position || position->KeyAttributes().empty()) return false;
    const auto uses = [&](int attribute) {
        return position->Uses(static_cast<AttributeType>(attribute));
    };
    bool changed = false;
    if (const int focus = Selected(player); focus >= 0 && !uses(focus)) {
        player.developmentFocus = 0;
        changed = true;
    }
    const size_t pools = std::min<size_t>(player.developmentFocusXp.size(), AttributeCount);
    for (size_t attribute = 0; attribute < pools; ++attribute) {
        int& pool = player.developmentFocusXp[attribute];
        if (pool < 1 || uses(static_cast<int>(attribute))) continue;
        player.xp += std::exchange(pool, 0);
        changed = true;
    }
    return changed;
}

}  // namespace DevelopmentFocusService
