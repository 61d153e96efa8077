// The one place where the hero's morale changes. Those who are close to him soften a blow.
#pragma once

struct BalanceConfig;
struct PlayerState;

namespace MoraleService {

float Apply(PlayerState& player, float delta, const BalanceConfig& config);  // the new morale
// Where a week draws it to.
float PullToRest(float morale, const BalanceConfig& config);

}  // namespace MoraleService
