#include "Data/CreationConfig.h"

#include "Core/L.h"

std::string CreationConfig::GroupName(PositionGroup group) {
    switch (group) {
        case PositionGroup::Defence:
            return L::T("ЗАЩИТА");
        case PositionGroup::Goalkeeper:
            return L::T("ВОРОТА");
        case PositionGroup::Attack:
            return L::T("АТАКА");
        default:
            return L::T("ПОЛУЗАЩИТА");
    }
}
