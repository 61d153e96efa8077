#include "Hero/Closeness.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Data/BalanceConfig.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace RelationsService {

float LineValue(const RelationsState& relations, RelationsLine line) {
    return line == RelationsLine::Home ? relations.home : relations.parents;
}

float Average(const RelationsState& relations) {
    if (!Has(relations.home)) return Has(relations.parents) ? relations.parents : Absent;
    return Has(relations.parents) ? (relations.parents + relations.home) / 2 : relations.home;
}

Closeness ClosenessOf(float line, const BalanceConfig& config) {
    if (line < config.relationsLow) return Closeness::Far;
    return line >= (config.relationsLow + 1) / 2 ? Closeness::Near : Closeness::Between;
}

bool LineFrozen(const RelationsState& relations, RelationsLine line, int today) {
    return today < (line == RelationsLine::Home ? relations.homeFrozenUntilDay
                                                : relations.parentsFrozenUntilDay);
}

bool Speaks(const RelationsState& relations, RelationsLine line, int today) {
    return Has(LineValue(relations, line)) && !LineFrozen(relations, line, today);
}
bool Speaks(const PlayerState& player, const CareerState& career, RelationsLine line) {
    return Speaks(player.relations, line, GameCalendar::TodayOf(&career));
}

float SoftenDrop(float moraleDelta, const RelationsState& relations, const BalanceConfig& config) {
    const float closeness = Average(relations);
    if (moraleDelta >= 0 || !Has(closeness)) return moraleDelta;
    if (closeness >= config.relationsLow)
        return moraleDelta * (1 - closeness * config.relationsSoften);
    const float lonely = std::clamp(1 - closeness / config.relationsLow, 0.0f, 1.0f);
    return moraleDelta * (1 + 0.25f * lonely);
}

}  // namespace RelationsService
