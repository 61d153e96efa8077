// Names of clubs, leagues, countries and cups: a pack that the player installed may give its own.
#pragma once

#include <string>
#include <string_view>

namespace NamePackService {

// The pack's name, else the fallback in the player's language.
std::string Resolve(std::string_view id, std::string_view fallback);
// Short names are never translated.
std::string ResolveShort(std::string_view id, std::string_view fallback);

}  // namespace NamePackService
