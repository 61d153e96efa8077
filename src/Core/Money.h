// Amounts of money as a player reads them: "$12 500", "−$2,5 млн".
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Money {

inline constexpr std::string_view Symbol = "$";
// Stands before the symbol, so that a line never breaks inside an amount.
inline constexpr std::string_view Glue = "\u2060";

std::string Format(int64_t amount);
std::string PerWeek(int64_t amount);
std::string Signed(int64_t amount);  // with a plus for what comes in
// A price as people name it: in whole steps, and at least one.
int64_t InSteps(int64_t amount, int64_t step);
// A whole sum as a player types it, with spaces or the separators of his language.
std::optional<int64_t> Read(std::string_view typed);
// Whether a line tells of money.
bool IsAbout(std::string_view reason);

}  // namespace Money
