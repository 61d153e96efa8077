#include "Platform/Base64.h"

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

std::optional<std::string> Read(std::string_view text) {
    static const auto values = [] {
        std::array<int8_t, 256> table;
        table.fill(-1);
        for (size_t i = 0; i < kLetters.size(); ++i)
            table[static_cast<uint8_t>(kLetters[i])] = static_cast<int8_t>(i);
        return table;
    }();
    if (text.size() % 4 != 0) return std::nullopt;
    for (int i = 0; i < 2 && text.ends_with('='); ++i)
        text.remove_suffix(1);
    std::string bytes;
    bytes.reserve(text.size() / 4 * 3 + 2);
    uint32_t kept = 0;
    int bits = 0;
    for (char letter : text) {
        const int8_t value = values[static_cast<uint8_t>(letter)];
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
