#include "Hero/SceneMemory.h"

#include <cstddef>

namespace SceneMemory {

constexpr size_t kMost = 60;  // some twelve matches

void Remember(std::vector<std::string>& recent, const std::vector<std::string>& scenes) {
    recent.insert(recent.end(), scenes.begin(), scenes.end());
    if (recent.size() > kMost)
        recent.erase(recent.begin(), recent.end() - static_cast<std::ptrdiff_t>(kMost));
}

}  // namespace SceneMemory
