#include "Hero/SceneMemory.h"

#include <cstddef>

namespace SceneMemory {

constexpr size_t kMost = 180;       // some 25 matches
constexpr size_t kMostLines = 400;  // some twelve

static void KeepLast(std::vector<std::string>& recent, size_t most) {
    if (recent.size() > most)
        recent.erase(recent.begin(), recent.end() - static_cast<std::ptrdiff_t>(most));
}

void Remember(std::vector<std::string>& recent, const std::vector<std::string>& scenes) {
    recent.insert(recent.end(), scenes.begin(), scenes.end());
    KeepLast(recent, kMost);
}

void RememberLines(std::vector<std::string>& recent, const std::vector<std::string>& told) {
    if (told.empty()) return;  // he has not watched it
    recent = told;
    KeepLast(recent, kMostLines);
}

}  // namespace SceneMemory
