#include "Hero/MoraleService.h"

#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Hero/Closeness.h"
#include "Records/Hero.h"

namespace MoraleService {

float Apply(PlayerState& player, float delta, const BalanceConfig& config, float floor) {
    const float felt = RelationsService::SoftenDrop(delta, player.relations, config);
    const float least = std::min(player.morale, floor);
    return player.morale = std::clamp(player.morale + felt, least, 1.0f);
}

void Shift(PlayerState& player, float by) {
    player.morale = std::clamp(player.morale + by, 0.0f, 1.0f);
}

void PullToRest(PlayerState& player, float floor, const BalanceConfig& config) {
    const float rest = std::clamp(config.moraleRestLevel, 0.0f, 1.0f);
    const float pull = std::clamp(config.moralePullPerWeek, 0.0f, 1.0f);
    const float drawn = std::clamp(player.morale + (rest - player.morale) * pull, 0.0f, 1.0f);
    player.morale = std::max(drawn, floor);
}

}  // namespace MoraleService
