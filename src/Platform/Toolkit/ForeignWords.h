// Words of another language within a text. Hosts that write capitals must know them: Turkish alone
// gives the capital of "i" its dot.
#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace ForeignWords {

// Each such word stands between these two, which nobody sees.
inline constexpr std::string_view Begin = "\u2068", End = "\u2069";

// Writes the marks into a text; nothing for one that needs none.
using Marker = std::function<std::string(std::string_view text)>;
void MarkWith(Marker marker);
std::string Marked(std::string_view text);

}  // namespace ForeignWords
