#include "Data/PressLines.h"

#include "Platform/Lists.h"

const std::vector<std::string>& PressLines::Of(std::string_view id) const {
    static const std::vector<std::string> kNone;
    const LinePool* pool = FindById(pools, id);
    return pool ? pool->lines : kNone;
}

std::string_view PressLines::Pick(std::string_view id, uint32_t number) const {
    const std::vector<std::string>& lines = Of(id);
    return lines.empty() ? std::string_view() : lines[number % lines.size()];
}

bool PressLines::IsOfEurope(std::string_view id, uint32_t number) const {
    const LinePool* pool = FindById(pools, id);
    return pool && !pool->lines.empty() &&
           Contains(pool->ofEurope, static_cast<int>(number % pool->lines.size()));
}
