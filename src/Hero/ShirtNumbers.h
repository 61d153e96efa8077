// The number on the hero's shirt.
#pragma once

#include <optional>
#include <string_view>

namespace ShirtNumbers {

constexpr int Min = 1, Max = 99;

int Default(std::string_view positionId);
std::optional<int> Parse(std::string_view text);
int Clamp(int number, std::string_view positionId);

}  // namespace ShirtNumbers
