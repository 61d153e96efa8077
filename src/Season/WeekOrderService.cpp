#include "Season/WeekOrderService.h"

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
    if (career.offers.pending.empty()) return false;
    career.pendingInterviewId.clear();
    return true;
}

}  // namespace WeekOrderService
