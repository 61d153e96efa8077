#include "Flow/Week/LifeWeek.h"

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Deals/TrainerService.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/National/Status.h"
#include "Flow/News/NextMatch.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Flow/Week/Events.h"
#include "Flow/Week/PassingWeek.h"
#include "Flow/Week/Place.h"
#include "Hero/OriginService.h"
#include "Honours/AchievementService.h"
#include "Honours/MementoService.h"
#include "Life/ConsumableService.h"
#include "Life/LifeContext.h"
#include "Life/LifeDeedService.h"
#include "Life/LifeMomentService.h"
#include "Life/LifePlanService.h"
#include "Life/LifeSupportService.h"
#include "Life/LifestyleService.h"
#include "Life/RelationsService.h"
#include "Life/SavingsGoalService.h"

namespace GameFlow {

// ---- Stages of the week ----

void FollowLifePlan(Career& career) {
    career.Tell(LineKind::Week,
                LifePlanService::Week(career.hero, career.state, career.content.balance));
}

void SpendTimeWithFamily(Career& career, PassingWeek& week) {
    RelationsService::RelationsWeek time;
    time.nationalBreak = week.end.nationalTrip;
    time.parentsDecay = OriginService::ParentsDecay(PlayerOrigin(career));
    time.twoMatches = week.twoMatches;
    time.coachEvenings = TrainerService::TakesEvenings(career.state);
    time.today = GameCalendar::TodayOf(&career.state);
    RelationsService::Week(career.hero.relations, time, career.content.balance);
}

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
    // Whoever has weeks until then or watches it from the stand sleeps well.
    const bool soon =
        next.exists && !next.National() && CalendarHasMatch(career) && !IsBanned(career.hero, next);
    return {.bigMatchNext = soon && (next.isFinal || IsDerby(career, next)),
            .nationalNext =
                (next.exists && next.National()) || !career.data.national.tournamentId.empty(),
            .countryId = country ? country->id : "",
            .foreignTongue = HearsForeignTongue(career)};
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
    return IsAtFinals(career) && service.kind != ConsumableKind::Rehab
               ? std::string(L::T("Турнир сборной"))
               : ConsumableService::BlockReason(service, career.hero, career.state);
}

std::string BuyConsumable(Career& career, const ConsumableDef& service) {
    if (!ConsumableBlocker(career, service).empty()) return {};
    const std::string result =
        ConsumableService::Buy(service, career.hero, career.state, career.content.balance);
    if (result.empty()) return {};
    RefreshSquadRole(career);
    career.AddToReport(LineKind::Event, result);
    career.SaveSoon();
    return result;
}

}  // namespace GameFlow
