#include "Season/WeekOrderService.h"

#include "Core/L.h"
#include "Records/Career.h"

namespace WeekOrderService {

bool NationalPauseDue(const WeekOrderInput& input) {
    return input.calledUpForNational && input.fifaWeek && !input.nationalMatchPending;
}

std::vector<WeekStep> Plan(const WeekOrderInput& input) {
    std::vector<WeekStep> steps = {WeekStep::Interest, WeekStep::AgentTalks};
    if (input.seasonOver) {
        steps.push_back(WeekStep::SeasonEnd);
        return steps;
    }
    if (NationalPauseDue(input)) steps.push_back(WeekStep::NationalPause);
    if (input.interruptCooldown > 0 && !input.interruptMarked)
        steps.push_back(WeekStep::InterruptCooldown);
    steps.insert(steps.end(), {WeekStep::TransferWindow, WeekStep::OffersInterrupt,
                               WeekStep::Sponsor, WeekStep::Event, WeekStep::ClearInterruptMark});
    return steps;
}

bool WindowRollAllowed(int pendingOffers) {
    return pendingOffers == 0;
}

bool ApplyOffersInterrupt(CareerState& career) {
    if (career.pendingOffers.empty()) return false;
    career.pendingInterviewId.clear();
    return true;
}

}  // namespace WeekOrderService

WeekActions WeekActionsService::Plan(const WeekActionsInput& input) {
    const bool due = input.nationalMatch || input.tournamentMatch;
    WeekActions actions;
    actions.playClub = !input.injured && !input.offseason && !due;
    actions.playNational = !input.injured && due;
    actions.playFriendly = input.friendly && input.offseason && !input.injured && !due;
    actions.skipWeek = input.injured || (input.offseason && !due && !input.friendly);
    return actions;
}

namespace WeekAheadService {

MidweekAhead Midweek(bool slotOpen, int cupTies, bool leagueRound) {
    if (!slotOpen) return MidweekAhead::None;
    if (cupTies >= 2) return MidweekAhead::TwoCups;
    if (cupTies == 1) return leagueRound ? MidweekAhead::CupAndLeague : MidweekAhead::Cup;
    return leagueRound ? MidweekAhead::League : MidweekAhead::None;
}

std::string Note(MidweekAhead midweek) {
    static constexpr const char* kNotes[] = {
        "",
        "На этой неделе два матча: кубок в середине.",
        "На этой неделе два матча: тур в середине, английская неделя.",
        "На этой неделе три матча: два кубковых в середине и тур в выходные.",
        "На этой неделе три матча: кубок и тур в середине, тур в выходные.",
    };
    return L::T(kNotes[static_cast<int>(midweek)]);
}

}  // namespace WeekAheadService
