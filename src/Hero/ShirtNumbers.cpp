#include "Hero/ShirtNumbers.h"

#include <algorithm>
#include <charconv>
#include <utility>

#include "Platform/Text.h"

namespace ShirtNumbers {

int Default(std::string_view positionId) {
    static constexpr std::pair<std::string_view, int> kNumbers[] = {
        {"rb", 2}, {"lb", 3}, {"cb", 4}, {"defensive_mid", 6},
        {"rw", 7}, {"cm", 8}, {"st", 9}, {"lw", 11}};
    for (const auto& [id, number] : kNumbers)
        if (id == positionId) return number;
    return 10;
}

std::optional<int> Parse(std::string_view text) {
    text = Text::Trim(text);
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return number >= Min && number <= Max ? std::optional(number) : std::nullopt;
}

int Clamp(int number, std::string_view positionId) {
    return number < Min ? Default(positionId) : std::min(number, Max);
}

}  // namespace ShirtNumbers
