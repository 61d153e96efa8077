#include "Data/OriginDef.h"

#include <algorithm>

float OriginDef::UpgradeExtra(AttributeType type) const {
    const auto lists = [&](const std::vector<AttributeType>& types) {
        return std::find(types.begin(), types.end(), type) != types.end();
    };
    float extra = allCostExtra;
    if (costlyExtra > 0 && lists(costlyAttributes)) extra += costlyExtra;
    if (cheapDiscount > 0 && lists(cheapAttributes)) extra -= cheapDiscount;
    return extra;
}
