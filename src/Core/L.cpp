#include "Core/L.h"

#include <fmt/format.h>

#include "Core/Localization.h"
#include "Platform/Log.h"
#include "Platform/Text.h"

namespace L {

ShownText T(std::string_view russian) {
    return Localization::T(russian);
}

ShownText C(std::string_view context, std::string_view russian) {
    if (Localization::IsRussian()) return russian;
    std::string key(context);
    key.append("|").append(russian);
    const std::string_view* translation = Localization::Find(key);
    return translation ? *translation : Localization::T(russian);
}

std::string Format(std::string_view russian, std::initializer_list<FormatArgument> arguments) {
    const std::span<const FormatArgument> filling(arguments.begin(), arguments.size());
    if (auto text = FillFormat(Localization::T(russian), filling, Numbers())) return *text;
    if (auto text = FillFormat(russian, filling, Numbers())) return *text;
    Log::Error(fmt::format("[L] malformed text: {}", russian));
    return std::string(russian);
}

const NumberFormat& Numbers() {
    return Localization::CurrentInfo().Numbers;
}

std::string Percent(double value) {
    const std::string number = Num(value, "0.#");
    return Numbers().percentFirst ? "%" + number : number + "%";
}

std::string Num(double value, std::string_view pattern) {
    if (auto text = FormatNumber(value, pattern, Numbers())) return *text;
    Log::Error(fmt::format("[L] malformed number pattern: {}", pattern));
    return fmt::format("{}", value);
}

std::string ToUpperGame(std::string_view text) {
    return Localization::Current() == GameLanguage::Turkish ? Text::UpperTurkish(text)
                                                            : Text::Upper(text);
}

std::string ToLowerGame(std::string_view text) {
    return Localization::Current() == GameLanguage::Turkish ? Text::LowerTurkish(text)
                                                            : Text::Lower(text);
}

}  // namespace L
