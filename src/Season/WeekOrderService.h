// The order of the late steps of a week's end.
#pragma once

#include <vector>

struct CareerState;

enum class WeekStep {
    Interest,
    AgentTalks,
    SeasonEnd,
    NationalPause,
    InterruptCooldown,
    TransferWindow,
    OffersInterrupt,
    Event,
    Sponsor,
    ClearInterruptMark,
};

struct WeekOrderInput {
    bool seasonOver = false;
    bool calledUpForNational = false;
    bool nationalMatchPending = false;
    bool fifaWeek = false;
    int interruptCooldown = 0;
    bool interruptMarked = false;
};

namespace WeekOrderService {

std::vector<WeekStep> Plan(const WeekOrderInput& input);
bool NationalPauseDue(const WeekOrderInput& input);
bool WindowRollAllowed(int pendingOffers);
// Offers interrupt the week, and an interview that waits gives way to them.
bool ApplyOffersInterrupt(CareerState& career);

}  // namespace WeekOrderService
