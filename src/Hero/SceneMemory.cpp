#include "Hero/SceneMemory.h"

#include <algorithm>

#include "Records/Hero.h"

namespace SceneMemory {

constexpr size_t kMost = 30;  // some six matches

void Remember(PlayerState& hero, const std::vector<std::string>& scenes) {
    std::vector<std::string>& recent = hero.recentScenes;
    recent.insert(recent.end(), scenes.begin(), scenes.end());
    if (recent.size() > kMost)
        recent.erase(recent.begin(), recent.end() - static_cast<ptrdiff_t>(kMost));
}

}  // namespace SceneMemory
