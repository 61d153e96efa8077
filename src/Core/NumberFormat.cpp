#include "Core/NumberFormat.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <vector>

namespace {

// A number cut to the digits that are shown.
struct Digits {
    std::string whole;     // without leading zeros: "" for zero
    std::string fraction;  // exactly the digits asked for

    bool IsZero() const {
        return whole.empty() && fraction.find_first_not_of('0') == std::string::npos;
    }
};

constexpr int kMostDecimals = 15;

Digits RoundedDigits(double magnitude, int decimals) {
    double scale = 1;
    for (int i = 0; i < decimals; ++i)
        scale *= 10;
    const double scaled = std::nearbyint(magnitude * scale);
    // Past 2^53 every double is whole, and the standard notation is exact.
    std::string all = scaled < 9007199254740992.0 ? fmt::format("{}", static_cast<uint64_t>(scaled))
                                                  : fmt::format("{:.0f}", scaled);
    const size_t shown = static_cast<size_t>(decimals);
    if (all.size() < shown) all.insert(0, shown - all.size(), '0');
    Digits digits{all.substr(0, all.size() - shown), all.substr(all.size() - shown)};
    digits.whole.erase(0, std::min(digits.whole.find_first_not_of('0'), digits.whole.size()));
    return digits;
}

void AppendGrouped(std::string& out, std::string_view digits, std::string_view separator) {
    for (size_t i = 0; i < digits.size(); ++i) {
        if (i > 0 && (digits.size() - i) % 3 == 0) out += separator;
        out += digits[i];
    }
}

void AppendDigits(std::string& out, const Digits& digits, size_t leastWhole, bool grouped,
                  const NumberFormat& numbers) {
    std::string whole = digits.whole;
    if (whole.size() < leastWhole) whole.insert(0, leastWhole - whole.size(), '0');
    AppendGrouped(out, whole, grouped ? numbers.thousands : "");
    if (!digits.fraction.empty()) out.append(numbers.decimal).append(digits.fraction);
}

// "F1", "N0", "P0", "D2": a letter and how many digits.
struct Standard {
    char letter;
    int digits;
};

std::optional<Standard> AsStandard(std::string_view pattern) {
    if (pattern.empty() || pattern.size() > 3) return std::nullopt;
    const char letter = pattern[0];
    if (letter != 'F' && letter != 'N' && letter != 'P' && letter != 'D') return std::nullopt;
    if (pattern.size() == 1) return Standard{letter, letter == 'D' ? 1 : 2};
    int digits = 0;
    for (const char digit : pattern.substr(1)) {
        if (digit < '0' || digit > '9') return std::nullopt;
        digits = digits * 10 + (digit - '0');
    }
    return Standard{letter, std::min(digits, kMostDecimals)};
}

void AppendStandard(std::string& out, double value, Standard standard,
                    const NumberFormat& numbers) {
    const bool percent = standard.letter == 'P';
    const bool whole = standard.letter == 'D';
    const double magnitude = std::fabs(value) * (percent ? 100 : 1);
    const Digits digits = RoundedDigits(magnitude, whole ? 0 : standard.digits);
    if (value < 0 && !digits.IsZero()) out += '-';
    if (percent && numbers.percentFirst) out += '%';
    const bool grouped = percent || standard.letter == 'N';
    AppendDigits(out, digits, whole ? static_cast<size_t>(standard.digits) : 1, grouped, numbers);
    if (percent && !numbers.percentFirst) out += '%';
}

// One section of a drawn pattern: "+0.0%" is the prefix "+", the digits "0.0" and the suffix "%".
struct Section {
    std::string prefix, suffix;
    int leastWhole = 0, leastDecimals = 0, mostDecimals = 0;
    bool grouped = false, percent = false, hasDigits = false;
};

std::vector<std::string_view> SplitSections(std::string_view pattern) {
    std::vector<std::string_view> sections;
    char quote = 0;
    size_t start = 0;
    for (size_t i = 0; i < pattern.size(); ++i) {
        const char c = pattern[i];
        if (quote) {
            if (c == quote) quote = 0;
        } else if (c == '\'' || c == '"') {
            quote = c;
        } else if (c == ';') {
            sections.push_back(pattern.substr(start, i - start));
            start = i + 1;
        }
    }
    sections.push_back(pattern.substr(start));
    return sections;
}

Section ReadSection(std::string_view drawn) {
    Section section;
    char quote = 0;
    bool afterPoint = false;
    for (const char c : drawn) {
        std::string& around = section.hasDigits ? section.suffix : section.prefix;
        if (quote) {
            if (c == quote)
                quote = 0;
            else
                around += c;
        } else if (c == '\'' || c == '"') {
            quote = c;
        } else if (c == '0' || c == '#') {
            section.hasDigits = true;
            if (afterPoint) {
                ++section.mostDecimals;
                if (c == '0') section.leastDecimals = section.mostDecimals;
            } else if (c == '0' || section.leastWhole > 0) {
                ++section.leastWhole;
            }
        } else if (c == '.' && section.hasDigits && !afterPoint) {
            afterPoint = true;
        } else if (c == ',' && section.hasDigits && !afterPoint) {
            section.grouped = true;
        } else {
            if (c == '%') section.percent = true;
            around += c;
        }
    }
    return section;
}

Digits SectionDigits(double magnitude, const Section& section) {
    Digits digits = RoundedDigits(section.percent ? magnitude * 100 : magnitude,
                                  std::min(section.mostDecimals, kMostDecimals));
    while (digits.fraction.size() > static_cast<size_t>(section.leastDecimals) &&
           digits.fraction.back() == '0')
        digits.fraction.pop_back();
    return digits;
}

bool AppendDrawn(std::string& out, double value, std::string_view pattern,
                 const NumberFormat& numbers) {
    const std::vector<std::string_view> sections = SplitSections(pattern);
    const bool ownNegative = sections.size() > 1 && !sections[1].empty();
    Section section = ReadSection(sections[value < 0 && ownNegative ? 1 : 0]);
    if (!section.hasDigits) return false;
    Digits digits = SectionDigits(std::fabs(value), section);
    if (digits.IsZero()) {
        section =
            ReadSection(sections.size() > 2 && !sections[2].empty() ? sections[2] : sections[0]);
        digits = SectionDigits(0, section);
    } else if (value < 0 && !ownNegative) {
        out += '-';
    }
    if (numbers.percentFirst && section.suffix.starts_with('%')) {
        section.prefix += '%';
        section.suffix.erase(0, 1);
    }
    out += section.prefix;
    if (section.hasDigits)
        AppendDigits(out, digits, static_cast<size_t>(section.leastWhole), section.grouped,
                     numbers);
    out += section.suffix;
    return true;
}

bool AppendNumber(std::string& out, double value, std::string_view pattern,
                  const NumberFormat& numbers) {
    if (!std::isfinite(value)) value = 0;
    if (const std::optional<Standard> standard = AsStandard(pattern)) {
        AppendStandard(out, value, *standard, numbers);
        return true;
    }
    return AppendDrawn(out, value, pattern, numbers);
}

void AppendShortest(std::string& out, std::string digits, const NumberFormat& numbers) {
    const size_t point = digits.find('.');
    if (point != std::string::npos) digits.replace(point, 1, numbers.decimal);
    out += digits;
}

std::optional<size_t> ReadIndex(std::string_view text) {
    if (text.empty() || text.size() > 2) return std::nullopt;
    size_t index = 0;
    for (const char digit : text) {
        if (digit < '0' || digit > '9') return std::nullopt;
        index = index * 10 + static_cast<size_t>(digit - '0');
    }
    return index;
}

}  // namespace

// "1st", "2nd", "13th": English translations ask for it with the pattern "th".
static void AppendOrdinal(std::string& out, std::string_view number) {
    const char last = number.empty() ? '0' : number.back();
    const bool teen = number.size() > 1 && number[number.size() - 2] == '1';
    out.append(number).append(teen || last < '1' || last > '3' ? "th"
                              : last == '1'                    ? "st"
                              : last == '2'                    ? "nd"
                                                               : "rd");
}

bool FormatArgument::AppendTo(std::string& out, std::string_view pattern,
                              const NumberFormat& numbers) const {
    if (pattern == "th" && kind != Kind::SingleReal) {
        AppendOrdinal(out, kind == Kind::Text ? std::string(text) : fmt::format("{}", whole));
        return true;
    }
    if (kind == Kind::Text) {
        out += text;
        return true;
    }
    if (!pattern.empty())
        return AppendNumber(out, kind == Kind::Whole ? static_cast<double>(whole) : real, pattern,
                            numbers);
    if (kind == Kind::Whole)
        out += fmt::format("{}", whole);
    else if (kind == Kind::SingleReal)
        AppendShortest(out, fmt::format("{}", static_cast<float>(real)), numbers);
    else
        AppendShortest(out, fmt::format("{}", real), numbers);
    return true;
}

std::optional<std::string> FormatNumber(double value, std::string_view pattern,
                                        const NumberFormat& numbers) {
    std::string out;
    if (!AppendNumber(out, value, pattern, numbers)) return std::nullopt;
    return out;
}

std::optional<std::string> FillFormat(std::string_view format,
                                      std::span<const FormatArgument> arguments,
                                      const NumberFormat& numbers) {
    std::string out;
    out.reserve(format.size() + 32);
    while (!format.empty()) {
        const size_t brace = format.find_first_of("{}");
        out += format.substr(0, brace);
        if (brace == std::string_view::npos) break;
        const bool doubled = brace + 1 < format.size() && format[brace + 1] == format[brace];
        if (doubled) {
            out += format[brace];
            format.remove_prefix(brace + 2);
            continue;
        }
        if (format[brace] == '}') return std::nullopt;
        format.remove_prefix(brace + 1);
        const size_t end = format.find('}');
        if (end == std::string_view::npos) return std::nullopt;
        const std::string_view item = format.substr(0, end);
        const size_t colon = std::min(item.find(':'), item.size());
        const std::optional<size_t> index = ReadIndex(item.substr(0, colon));
        if (!index || *index >= arguments.size()) return std::nullopt;
        const std::string_view pattern = item.substr(std::min(colon + 1, item.size()));
        if (!arguments[*index].AppendTo(out, pattern, numbers)) return std::nullopt;
        format.remove_prefix(end + 1);
    }
    return out;
}
