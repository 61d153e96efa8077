#include "Data/PackSwitches.h"

#include "Platform/Lists.h"
#include "Platform/Preferences.h"
#include "Platform/Text.h"

constexpr char kBetween = '|';

bool PackSwitches::IsOn(std::string_view setting, std::string_view pack) {
    if (pack.empty()) return false;
    return !Contains(Text::Split(Preferences::GetText(setting), kBetween), std::string(pack));
}

void PackSwitches::Set(std::string_view setting, std::string_view pack, bool on) {
    if (pack.empty()) return;
    std::vector<std::string> off = Text::Split(Preferences::GetText(setting), kBetween);
    std::erase_if(off, [&](const std::string& one) { return one.empty() || one == pack; });
    if (!on) off.emplace_back(pack);
    Preferences::SetText(setting, Text::Join(off, "|"));
}
