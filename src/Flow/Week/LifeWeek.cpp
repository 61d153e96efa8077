// What a week changes in his life away from football.
#include "Flow/Week/PassingWeek.h"

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Deals/TrainerService.h"
#include "Flow/Career.h"
#include "Flow/Club/Events.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/Honours/Achievements.h"
#include "Flow/News/NextMatch.h"
#include "Hero/OriginService.h"
#include "Honours/AchievementService.h"
#include "Honours/MementoService.h"
#include "Life/LifeDeedService.h"
#include "Life/LifeMomentService.h"
#include "Life/LifePlanService.h"
#include "Life/LifeSupportService.h"
#include "Life/RelationsService.h"

namespace GameFlow {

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

}  // namespace GameFlow
