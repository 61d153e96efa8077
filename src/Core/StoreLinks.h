// The ways out of the game: its store page, sharing, and its community. There is no store page yet.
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
// Hands a text to the device's own sheet for sharing. True when it went to the clipboard instead.
bool ShareCustom(const std::string& text, const std::string& title);

}  // namespace StoreLinks
