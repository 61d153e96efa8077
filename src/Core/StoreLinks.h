// The ways out of the game: its store page, sharing, and its community. A page offers each only
// where the game has its address (Core/ServiceAddresses.h).
#pragma once

#include <string>
#include <string_view>

namespace StoreLinks {

void OpenRatePage();
void OpenDiscord(std::string_view from);  // the community; `from` names the page that leads there
std::string ShareText();
// Both hand a text to the device's own sheet for sharing. True when it went to the clipboard
// instead.
bool Share();  // the game itself
bool ShareCustom(const std::string& text, const std::string& title);

}  // namespace StoreLinks
