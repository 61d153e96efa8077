#include "Flow/Week/LifeWeek.h"

#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/Deals/Sponsors.h"
#include "Flow/Hero.h"
#include "Flow/News/NextMatch.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Flow/Week/Place.h"
#include "Honours/AchievementService.h"
#include "Life/ConsumableService.h"
#include "Life/IncomeService.h"
#include "Life/LifeContext.h"
#include "Life/LifeDeedService.h"
#include "Life/LifeMomentService.h"
#include "Life/LifeSupportService.h"
#include "Life/MementoService.h"

namespace GameFlow {

LifeContext LifeOf(Career& career) {
    return {career.hero,          career.state,           career.content.lifestyle,
            PlayerOrigin(career), career.content.balance, career.content.tales};
}

int64_t WeeklyIncome(const Career& career) {
    return IncomeService::WeeklyNet(career.state, BrandWeekly(career), HomeCountryOfClub(career),
                                    career.content.balance);
}
int64_t WeeklySurplus(const Career& career) {
    return WeeklyIncome(career) -
           LifestyleService::WeeklyOutgo(career.hero, career.content.lifestyle, career.state);
}

// ---- Stages of the week ----

void ServeSupport(Career& career) {
    std::vector<LifeSupport> ending = LifeDeedService::SupportEnding(career.hero);
    career.Tell(LifeSupportService::EndWeek(career.hero));
    career.Tell(
        LifeSupportService::AutoRenew(career.hero, career.state, ending, career.content.balance));
    LifeDeedService::OnSupportEnded(career.state, ending);
}

static LifeMomentContext LifeMomentContextNow(Career& career) {
    const NextMatch next = NextClubMatch(career);
    const CountryDef* country = HomeCountryOfClub(career);
    const bool derby = career.World().IsDerby(career.state.clubId, next.opponentId);
    return {.bigMatchNext = next.exists && !next.National() && (next.isFinal || derby),
            .nationalNext = next.exists && next.National(),
            .countryId = country ? country->id : ""};
}

void FollowLife(Career& career) {
    LifeDeedService::Week(LifeOf(career), LifeMomentContextNow(career));
}

void KeepMementos(Career& career) {
    for (const Memento memento : MementoService::Week(career.hero, AchievementsOf(career))) {
        LifeDeedService::OnMemento(career.state, memento);
        career.Tell(LineKind::Event,
                    L::F("Памятная вещь: {0}.", L::T(MementoService::Find(memento)->title)),
                    LineTone::Good);
    }
}

// ---- Holidays, camps and treatment ----

std::string ConsumableBlocker(const Career& career, const ConsumableDef& service) {
    return ConsumableService::BlockReason(service, career.hero, career.state);
}

std::string BuyConsumable(Career& career, const ConsumableDef& service) {
    const std::string result =
        ConsumableService::Buy(service, career.hero, career.state, career.content.balance);
    if (result.empty()) return {};
    RefreshSquadRole(career);
    career.AddToReport(LineKind::Event, result);
    career.SaveSoon();
    return result;
}

}  // namespace GameFlow
