// Which foot the hero prefers, and how good the other one is.
#pragma once

#include <string_view>

struct PlayerState;
struct PositionDef;
enum class Foot;

namespace FootService {

constexpr int DefaultWeakFoot = 2;  // stars

Foot DefaultFoot(std::string_view positionId);
// Fills in what a hero from before there were feet and penalties lacks.
void EnsureInitialized(PlayerState& player, const PositionDef* position);

}  // namespace FootService
