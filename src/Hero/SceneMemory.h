// Which scenes the hero's last matches brought, so that the next one brings others.
#pragma once

#include <string>
#include <vector>

struct PlayerState;

namespace SceneMemory {

void Remember(PlayerState& hero, const std::vector<std::string>& scenes);

}  // namespace SceneMemory
