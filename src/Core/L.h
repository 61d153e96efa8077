// Every text that a player sees goes through here. It stands in the code in Russian and is shown
// in the language of the game:
//
//     L::T("Трансферное окно открыто")
//     L::F("{0} забил {1}", name, Plural::Goals(goals))
//     L::C("возраст", "год")                  a word that another context translates otherwise
//
// Names of people, clubs and packs are untrusted: pass them as arguments, never through T.
#pragma once

#include <concepts>
#include <initializer_list>
#include <string>
#include <string_view>

#include "Core/NumberFormat.h"

namespace L {

// A text of the tables, without a copy. It holds until the language changes: what is kept longer
// is kept as a std::string, which it turns into by itself.
class ShownText : public std::string_view {
public:
    ShownText(std::string_view text) : std::string_view(text) {}
    ShownText(const char* text) : std::string_view(text) {}
    operator std::string() const { return std::string(data(), size()); }
};

template <std::convertible_to<std::string_view> Other>
std::string operator+(ShownText left, const Other& right) {
    return std::string(left).append(std::string_view(right));
}
template <std::convertible_to<std::string_view> Other>
requires(!std::same_as<Other, ShownText>) std::string operator+(const Other& left,
                                                                ShownText right) {
    return std::string(std::string_view(left)).append(right);
}

ShownText T(std::string_view russian);
inline ShownText T(const char* russian) {
    return T(std::string_view(russian));
}
// A text that was just put together would be gone before its translation is read.
inline std::string T(std::string&& russian) {
    return T(std::string_view(russian));
}

ShownText C(std::string_view context, std::string_view russian);

std::string Format(std::string_view russian, std::initializer_list<FormatArgument> arguments);

// Placeholders are "{0}", "{1:P0}" and so on (NumberFormat.h). An argument is never read as a
// format again.
template <class... Arguments>
std::string F(std::string_view russian, const Arguments&... arguments) {
    return Format(russian, {FormatArgument(arguments)...});
}

std::string Percent(double value);  // "42%", "0.5%", as the language writes it
const NumberFormat& Numbers();
std::string Num(double value, std::string_view pattern);

// Turkish has two letters i.
std::string ToUpperGame(std::string_view text);
std::string ToLowerGame(std::string_view text);

}  // namespace L
