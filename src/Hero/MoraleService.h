// The one place where the hero's morale changes. What a match is worth to it stands in
// CareerProgression.cpp.
#pragma once

struct BalanceConfig;
struct PlayerState;

namespace MoraleService {

constexpr float Low = 0.55f;  // below it he needs people

// Those who are close to him soften a blow. It takes him no lower than the floor, unless he was
// there already. The new morale.
float Apply(PlayerState& player, float delta, const BalanceConfig& config, float floor = 0);
// By exactly so much, for what the player was told beforehand.
void Shift(PlayerState& player, float by);
// A week draws it to its rest, but not below the floor.
void PullToRest(PlayerState& player, float floor, const BalanceConfig& config);

}  // namespace MoraleService
