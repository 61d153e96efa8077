// What comes up for him at the end of a week: interest, offers, brands and events. Or the season
// is over, and nothing else counts.
#include "Flow/Week/PassingWeek.h"

#include "Flow/Career.h"
#include "Flow/Club/Events.h"
#include "Flow/Club/Interrupts.h"
#include "Flow/Deals/Interest.h"
#include "Flow/Deals/Sponsors.h"
#include "Flow/Deals/Window.h"
#include "Flow/MatchDay/Playoffs.h"
#include "Flow/National/Matches.h"
#include "Flow/SeasonEnd/Close.h"
#include "Season/SeasonService.h"
#include "Season/WeekOrderService.h"

namespace GameFlow {

static void EndSeason(Career& career) {
    if (career.state.playoff.active || BeginPlayoffForPlayer(career))
        return career.Tell(LineKind::Match, PlayoffLine(career));
    CloseSeason(career);
    NationalState& national = career.data.national;
    if (national.calledUp && !career.hero.retired && IsNationalWindowNow(career))
        national.pendingMatch = true;
}

static void RollWindow(Career& career) {
    const int waiting = static_cast<int>(career.state.offers.pending.size());
    if (WeekOrderService::WindowRollAllowed(waiting)) career.Tell(RollTransferWindow(career));
    career.Tell(CloseWindow(career));
}

static void TakeStep(Career& career, WeekStep step) {
    CareerState& state = career.state;
    switch (step) {
        case WeekStep::Interest:
            career.Tell(TickInterest(career));
            state.thisWeek.seen = {};
            break;
        case WeekStep::AgentTalks:
            career.Tell(ResolveAgentTalks(career));
            break;
        case WeekStep::SeasonEnd:
            EndSeason(career);
            break;
        case WeekStep::NationalPause:
            career.data.national.pendingMatch = true;
            break;
        case WeekStep::InterruptCooldown:
            --state.interruptCooldown;
            break;
        case WeekStep::TransferWindow:
            RollWindow(career);
            break;
        case WeekStep::OffersInterrupt:
            if (WeekOrderService::ApplyOffersInterrupt(state)) MarkInterrupt(career);
            break;
        case WeekStep::Event:
            RollEvent(career);
            break;
        case WeekStep::Sponsor:
            RollSponsorRenewal(career);
            RollSponsor(career);
            break;
        case WeekStep::ClearInterruptMark:
            state.thisWeek.interruptMarked = false;
            break;
    }
}

void TakeLateSteps(Career& career) {
    const NationalState& national = career.data.national;
    for (WeekStep step : WeekOrderService::Plan(
             {SeasonService::SeasonOver(career.data.world), national.calledUp,
              national.MatchPending(), IsNationalWindowNow(career), career.state.interruptCooldown,
              career.state.thisWeek.interruptMarked}))
        TakeStep(career, step);
    career.state.thisWeek.matchGoals = 0;
    career.state.thisWeek.matchOpponentId.clear();
}

}  // namespace GameFlow
