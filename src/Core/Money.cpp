#include "Core/Money.h"

#include <fmt/format.h>
#include <algorithm>
#include <charconv>

#include "Core/L.h"
#include "Core/Localization.h"
#include "Platform/Text.h"

namespace Money {

namespace {

constexpr uint64_t kMillion = 1'000'000;

std::string Grouped(uint64_t amount, std::string_view separator) {
    if (amount < 1000) return fmt::format("{}", amount);
    return fmt::format("{}{}{:03}", amount / 1000, separator, amount % 1000);
}

// One digit after the separator below a hundred millions, and none when it is zero.
std::string InMillions(uint64_t amount, std::string_view decimal) {
    if (amount >= 100 * kMillion)
        return fmt::format("{}", amount / kMillion + (amount % kMillion >= kMillion / 2));
    const uint64_t tenths = (amount + kMillion / 20) / (kMillion / 10);
    if (tenths % 10 == 0) return fmt::format("{}", tenths / 10);
    return fmt::format("{}{}{}", tenths / 10, decimal, tenths % 10);
}

}  // namespace

std::string Format(int64_t amount) {
    const LanguageInfo& language = Localization::CurrentInfo();
    const uint64_t size = amount < 0 ? 0 - static_cast<uint64_t>(amount) : amount;
    const std::string_view sign = amount < 0 ? "−" : "";
    if (size < kMillion)
        return fmt::format("{}{}{}{}", sign, Glue, Symbol,
                           Grouped(size, language.Numbers.thousands));
    return fmt::format("{}{}{}{}{}", sign, Glue, Symbol, InMillions(size, language.Numbers.decimal),
                       language.Millions);
}

std::string PerWeek(int64_t amount) {
    return L::F("{0} в неделю", Format(amount));
}

std::string Signed(int64_t amount) {
    return amount > 0 ? "+" + Format(amount) : Format(amount);
}

int64_t InSteps(int64_t amount, int64_t step) {
    return amount < 1 ? 0 : std::max(step, (amount + step / 2) / step * step);
}

std::optional<int64_t> Read(std::string_view typed) {
    std::string digits(typed);
    for (const std::string_view space : {" ", "\u00A0", "\u2009", "\u202F"})
        digits = Text::Replace(digits, space, "");
    digits = Text::Replace(digits, Localization::CurrentInfo().Numbers.thousands, "");
    const char* const end = digits.data() + digits.size();
    int64_t sum = 0;
    const auto [rest, failure] = std::from_chars(digits.data(), end, sum);
    if (failure != std::errc() || rest != end || digits.front() == '-') return {};
    return sum;
}

bool IsAbout(std::string_view reason) {
    return reason.find(Symbol) != std::string_view::npos;
}

}  // namespace Money
