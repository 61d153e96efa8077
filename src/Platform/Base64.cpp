#include "Platform/Base64.h"

#include <algorithm>
#include <array>
#include <cstdint>

namespace Base64 {

constexpr std::string_view kLetters =
    "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

std::string Write(std::string_view bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t at = 0; at < bytes.size(); at += 3) {
        uint32_t three = 0;
        for (size_t i = at; i < at + 3; ++i)
            three = three << 8 | (i < bytes.size() ? static_cast<uint8_t>(bytes[i]) : 0);
        for (size_t i = 0; i < 4; ++i)
            text += at + i > bytes.size() ? '=' : kLetters[three >> (18 - 6 * i) & 63];
    }
    return text;
}

// Below zero for what is no letter of it.
static int8_t ValueOf(char letter) {
    static const auto values = [] {
        std::array<int8_t, 256> table;
        table.fill(-1);
        for (size_t i = 0; i < kLetters.size(); ++i)
            table[static_cast<uint8_t>(kLetters[i])] = static_cast<int8_t>(i);
        return table;
    }();
    return values[static_cast<uint8_t>(letter)];
}

static std::string_view WithoutEnd(std::string_view text) {
    for (int i = 0; i < 2 && text.ends_with('='); ++i)
        text.remove_suffix(1);
    return text;
}

bool IsPart(std::string_view line) {
    const std::string_view letters = WithoutEnd(line);
    return !line.empty() && std::all_of(letters.begin(), letters.end(),
                                        [](char letter) { return ValueOf(letter) >= 0; });
}

std::optional<std::string> Read(std::string_view text) {
    if (text.size() % 4 != 0) return std::nullopt;
    text = WithoutEnd(text);
    std::string bytes;
    bytes.reserve(text.size() / 4 * 3 + 2);
    uint32_t kept = 0;
    int bits = 0;
    for (char letter : text) {
        const int8_t value = ValueOf(letter);
        if (value < 0) return std::nullopt;
        kept = kept << 6 | static_cast<uint32_t>(value);
        bits += 6;
        if (bits < 8) continue;
        bits -= 8;
        bytes += static_cast<char>(kept >> bits & 255);
    }
    return bytes;
}

}  // namespace Base64
