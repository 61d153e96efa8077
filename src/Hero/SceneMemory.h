// Which scenes the hero's last matches brought and what was told of them, so that the next one
// brings and tells something else. The newest stands last.
#pragma once

#include <string>
#include <vector>

namespace SceneMemory {

void Remember(std::vector<std::string>& recent, const std::vector<std::string>& scenes);
// `told` by a match holds what he had read before it, too.
void RememberLines(std::vector<std::string>& recent, const std::vector<std::string>& told);

}  // namespace SceneMemory
