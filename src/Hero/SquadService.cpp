#include "Hero/SquadService.h"

#include "Platform/Text.h"

bool SquadService::SameLastName(std::string_view fullName, std::string_view lastName) {
    const std::string_view full = Text::Trim(fullName), last = Text::Trim(lastName);
    if (full.empty() || last.empty()) return false;
    return Text::EqualsIgnoreCase(full.substr(full.rfind(' ') + 1), last);
}
