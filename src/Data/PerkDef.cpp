#include "Data/PerkDef.h"

#include "Core/L.h"
#include "Platform/Lists.h"

bool PerkDef::AppliesTo(const MomentTypeDef* moment) const {
    return moment && (momentIds.empty() || Contains(momentIds, moment->id));
}
bool PerkDef::FitsPosition(std::string_view positionId) const {
    return positionIds.empty() || Contains(positionIds, positionId);
}

std::string PerkCategories::Name(PerkCategory category) {
    switch (category) {
        case PerkCategory::Technique:
            return L::T("Техника");
        case PerkCategory::Physique:
            return L::T("Физика");
        case PerkCategory::Psychology:
            return L::T("Психология");
        default:
            return L::T("Оборона");
    }
}
