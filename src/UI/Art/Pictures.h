// Pictures that come with the page, by their name: "Flags/eng".
#pragma once

#include <string>
#include <string_view>

namespace Pictures {

// As the style sheets write it.
std::string Url(std::string_view name, std::string_view ending = "svg");

}  // namespace Pictures
