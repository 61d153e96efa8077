#include "Life/FreeEvening.h"

#include <utility>

#include "Context/GameCalendar.h"
#include "Hero/Closeness.h"
#include "Records/Career.h"

namespace FreeTimeService {

using enum FreeTimeActivity;

bool WithFamily(FreeTimeActivity activity) {
    return activity == Parents || activity == Home || activity == FamilyVisit;
}
RelationsLine LineOf(FreeTimeActivity activity) {
    return activity == Home ? RelationsLine::Home : RelationsLine::Parents;
}

bool Used(const CareerState& career) {
    return career.lifeActivityDay != 0 && career.lifeActivityDay >= GameCalendar::TodayOf(&career);
}

bool WasWith(const CareerState& career, RelationsLine line) {
    const auto last = static_cast<FreeTimeActivity>(career.lifeActivityKind);
    return career.lifeActivityDay != 0 && WithFamily(last) && LineOf(last) == line &&
           GameCalendar::TodayOf(&career) - career.lifeActivityDay <= 7;
}

void Spend(CareerState& career, FreeTimeActivity activity, std::string result) {
    career.lifeActivityDay = GameCalendar::TodayOf(&career);
    career.lifeActivityKind = static_cast<int>(activity);
    career.lifeActivityResult = std::move(result);
}

}  // namespace FreeTimeService
