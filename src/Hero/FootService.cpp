#include "Hero/FootService.h"

#include "Data/PositionDef.h"
#include "Match/PenaltyService.h"
#include "Records/Hero.h"

namespace FootService {

Foot DefaultFoot(std::string_view positionId) {
    return positionId == "lw" || positionId == "lb" ? Foot::Left : Foot::Right;
}

void EnsureInitialized(PlayerState& player, const PositionDef* position) {
    if (player.weakFoot < 1) {
        player.preferredFoot = DefaultFoot(position ? position->id : player.positionId);
        player.weakFoot = DefaultWeakFoot;
    }
    if (player.penaltySkill < 1)
        player.penaltySkill = PenaltyService::InitialSkill(player.attributes);
}

}  // namespace FootService
