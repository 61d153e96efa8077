// Links out of the game: its store page, its community, and sharing. Pages show only those that
// have an address (Core/ServiceAddresses.h).
#pragma once

#include <string>
#include <string_view>

namespace StoreLinks {

void OpenRatePage();
void OpenDiscord(std::string_view from);  // the community; `from` names the page that leads there
// Where a friend finds the game: in its store, else on the page that it is played on. Empty for
// neither.
std::string Address();
std::string ShareText();
// Both hand a text to the device's own sheet for sharing. True when it went to the clipboard
// instead.
bool Share();  // the game itself
bool ShareCustom(const std::string& text, const std::string& title);

}  // namespace StoreLinks
