// Which scenes the hero's last matches brought, so that the next one brings others.
#pragma once

#include <string>
#include <vector>

namespace SceneMemory {

// `recent` has the newest last.
void Remember(std::vector<std::string>& recent, const std::vector<std::string>& scenes);

}  // namespace SceneMemory
