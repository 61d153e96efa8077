// Numbers and whole sentences with numbers in them, written as a language writes them. Digits are
// rounded half to even.
//
// A pattern is "F1" (digits after the separator), "N0" (with groups), "P0" (percent), "D2" (at
// least two digits), or drawn: "0.#", "00", "+0.0;−0.0;0" (positive; negative; zero), "0.00'×'".
#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

struct NumberFormat {
    std::string_view decimal = ".";
    std::string_view thousands = ",";
    bool percentFirst = false;
};

// What fills a placeholder. Texts go in as they are, whatever they contain.
class FormatArgument {
public:
    template <std::integral T>
    FormatArgument(T whole) : kind(Kind::Whole), whole(static_cast<int64_t>(whole)) {}
    FormatArgument(bool) = delete;
    FormatArgument(double real) : kind(Kind::Real), real(real) {}
    FormatArgument(float real) : kind(Kind::SingleReal), real(real) {}
    FormatArgument(std::string_view text) : kind(Kind::Text), text(text) {}
    FormatArgument(const std::string& text) : FormatArgument(std::string_view(text)) {}
    FormatArgument(const char* text) : FormatArgument(std::string_view(text)) {}

    // False when the pattern is not one.
    bool AppendTo(std::string& out, std::string_view pattern, const NumberFormat& numbers) const;

private:
    enum class Kind : uint8_t { Text, Whole, Real, SingleReal };

    Kind kind;
    int64_t whole = 0;
    double real = 0;
    std::string_view text;
};

// Nothing when the pattern is not one.
std::optional<std::string> FormatNumber(double value, std::string_view pattern,
                                        const NumberFormat& numbers);

// Fills "{0}", "{1:F1}" and the like; "{{" and "}}" are plain braces. Nothing when the format is
// malformed or asks for an argument that is not there.
std::optional<std::string> FillFormat(std::string_view format,
                                      std::span<const FormatArgument> arguments,
                                      const NumberFormat& numbers);
