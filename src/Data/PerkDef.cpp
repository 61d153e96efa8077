#include "Data/PerkDef.h"

#include <algorithm>

#include "Core/L.h"

static bool Lists(const std::vector<std::string>& ids, std::string_view id) {
    return ids.empty() || std::find(ids.begin(), ids.end(), id) != ids.end();
}

bool PerkDef::AppliesTo(const MomentTypeDef* moment) const {
    return moment && Lists(momentIds, moment->id);
}
bool PerkDef::FitsPosition(std::string_view positionId) const {
    return Lists(positionIds, positionId);
}

std::string PerkCategories::Name(PerkCategory category) {
    switch (category) {
        case PerkCategory::Technique:
            return std::string(L::T("Техника"));
        case PerkCategory::Physique:
            return std::string(L::T("Физика"));
        case PerkCategory::Psychology:
            return std::string(L::T("Психология"));
        default:
            return std::string(L::T("Оборона"));
    }
}
