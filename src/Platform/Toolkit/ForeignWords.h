// Marks words of another language within a text, because capitals depend on the language: only
// Turkish writes a capital "İ".
#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace ForeignWords {

// Invisible characters before and after such a word.
inline constexpr std::string_view Begin = "\u2068", End = "\u2069";

// Writes the marks into a text; nothing for one that needs none.
using Marker = std::function<std::string(std::string_view text)>;
void MarkWith(Marker marker);
std::string Marked(std::string_view text);

}  // namespace ForeignWords
