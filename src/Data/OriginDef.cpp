#include "Data/OriginDef.h"

#include "Platform/Lists.h"

static void Append(OriginLines::Lines& lines, const OriginLines::Lines& more) {
    lines.insert(lines.end(), more.begin(), more.end());
}

void OriginLines::AddForAnybody(const OriginLines& standard) {
    for (const auto lines :
         {&OriginLines::parentsBottom, &OriginLines::parentsCold, &OriginLines::parentsWarm,
          &OriginLines::partnerBottom, &OriginLines::partnerCold, &OriginLines::injury,
          &OriginLines::bigMatch})
        Append(this->*lines, standard.*lines);
    for (const auto kind :
         {&OriginLines::resultCoach, &OriginLines::workerCoach, &OriginLines::builderCoach,
          &OriginLines::demandingCoach, &OriginLines::easygoingCoach}) {
        CoachLines& his = this->*kind;
        his = coach;
        his.takeover = coach.welcome;
        for (const auto cue :
             {&CoachLines::welcome, &CoachLines::bench, &CoachLines::form, &CoachLines::takeover})
            Append(his.*cue, (standard.*kind).*cue);
    }
    child = standard.child;
}

float OriginDef::UpgradeExtra(AttributeType type) const {
    float extra = allCostExtra;
    if (costlyExtra > 0 && Contains(costlyAttributes, type)) extra += costlyExtra;
    if (cheapDiscount > 0 && Contains(cheapAttributes, type)) extra -= cheapDiscount;
    return extra;
}
