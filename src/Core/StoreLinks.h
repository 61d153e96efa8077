// The ways out of the game: its store page, sharing, and its community. There is none of them yet.
#pragma once

#include <string>
#include <string_view>

namespace StoreLinks {

inline void OpenRatePage() {}
inline void OpenDiscord(std::string_view /*from*/) {}
inline std::string ShareText() {
    return {};
}
inline void Share() {}
// True when the text went to the clipboard instead.
inline bool ShareCustom(std::string_view /*text*/, std::string_view /*title*/) {
    return false;
}

}  // namespace StoreLinks
