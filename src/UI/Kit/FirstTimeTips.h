// A short explanation of what happens in a career for the first time. The hub offers it until it
// has been read; what has been read stands among the help topics (HelpSeen.h).
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace FirstTimeTips {

struct Moment {
    bool calledUp = false, hasOffers = false, windowOpen = false;
    int contractsSigned = 0;
};
// The tip's id, or an empty text.
std::string_view Pick(const Moment& moment, const std::function<bool(std::string_view)>& seen);

// In the language of the game; empty for an id that is no tip.
std::string Title(std::string_view id);
std::string Line(std::string_view id);
std::vector<std::string> Items(std::string_view id);

}  // namespace FirstTimeTips
