// Pictures that the player puts in place of the drawn crests. Packs of them cannot be installed
// yet: every crest is the game's own.
#pragma once

#include <string>
#include <string_view>
#include <vector>

struct Picture;
struct Rgba;

namespace CrestPackService {

struct PackInfo {
    std::string folderName, title;
    int entries = 0;
    bool enabled = false, broken = false;
};

inline void Reload() {}
inline const Picture* Resolve(std::string_view /*id*/) {
    return nullptr;
}
inline bool TryGetPalette(std::string_view /*id*/, Rgba& /*primary*/, Rgba& /*secondary*/) {
    return false;
}
inline int KnownIds() {
    return 0;
}
inline bool IsEnabled(std::string_view /*folderName*/) {
    return false;
}
inline void SetEnabled(std::string_view /*folderName*/, bool) {}
inline std::vector<PackInfo> AvailablePacks() {
    return {};
}

}  // namespace CrestPackService
