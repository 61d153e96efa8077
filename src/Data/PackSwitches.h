// Which packs are switched off, by the name of their file or folder; every other one is on.
#pragma once

#include <string_view>

namespace PackSwitches {

bool IsOn(std::string_view setting, std::string_view pack);
void Set(std::string_view setting, std::string_view pack, bool on);

}  // namespace PackSwitches
