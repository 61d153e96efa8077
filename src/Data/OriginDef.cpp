#include "Data/OriginDef.h"

#include "Platform/Lists.h"

void OriginLines::AddForAnybody(const OriginLines& standard) {
    for (const auto lines :
         {&OriginLines::parentsBottom, &OriginLines::parentsCold, &OriginLines::parentsWarm,
          &OriginLines::partnerBottom, &OriginLines::partnerCold, &OriginLines::partnerWarm,
          &OriginLines::injury, &OriginLines::bigMatch})
        (this->*lines)
            .insert((this->*lines).end(), (standard.*lines).begin(), (standard.*lines).end());
    for (const auto coach :
         {&OriginLines::resultCoach, &OriginLines::workerCoach, &OriginLines::builderCoach,
          &OriginLines::demandingCoach, &OriginLines::easygoingCoach})
        this->*coach = standard.*coach;
    child = standard.child;
}

float OriginDef::UpgradeExtra(AttributeType type) const {
    float extra = allCostExtra;
    if (costlyExtra > 0 && Contains(costlyAttributes, type)) extra += costlyExtra;
    if (cheapDiscount > 0 && Contains(cheapAttributes, type)) extra -= cheapDiscount;
    return extra;
}
