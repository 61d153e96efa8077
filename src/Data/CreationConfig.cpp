#include "Data/CreationConfig.h"

#include "Core/L.h"

std::string CreationConfig::GroupName(PositionGroup group) {
    switch (group) {
        case PositionGroup::Defence:
            return std::string(L::T("ЗАЩИТА"));
        case PositionGroup::Goalkeeper:
            return std::string(L::T("ВОРОТА"));
        case PositionGroup::Attack:
            return std::string(L::T("АТАКА"));
        default:
            return std::string(L::T("ПОЛУЗАЩИТА"));
    }
}
