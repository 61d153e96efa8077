// Something that the player has to know whatever he is doing. It lies over the screen until he taps
// it; a newer one takes its place.
#pragma once

#include <string>

namespace Notice {

void Show(const std::string& text);

}  // namespace Notice
