#include "Life/MoraleService.h"

#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Life/RelationsService.h"
#include "Records/Hero.h"

namespace MoraleService {

float Apply(PlayerState& player, float delta, const BalanceConfig& config) {
    const float felt = RelationsService::SoftenDrop(delta, player.relations, config);
    return player.morale = std::clamp(player.morale + felt, 0.0f, 1.0f);
}

float PullToRest(float morale, const BalanceConfig& config) {
    const float rest = std::clamp(config.moraleRestLevel, 0.0f, 1.0f);
    const float pull = std::clamp(config.moralePullPerWeek, 0.0f, 1.0f);
    return std::clamp(morale + (rest - morale) * pull, 0.0f, 1.0f);
}

}  // namespace MoraleService
