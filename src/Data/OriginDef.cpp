#include "Data/OriginDef.h"

#include "Platform/Lists.h"

float OriginDef::UpgradeExtra(AttributeType type) const {
    float extra = allCostExtra;
    if (costlyExtra > 0 && Contains(costlyAttributes, type)) extra += costlyExtra;
    if (cheapDiscount > 0 && Contains(cheapAttributes, type)) extra -= cheapDiscount;
    return extra;
}
