// What happens around the end of a week: the order of its late steps, the actions that are open,
// and what the coming midweek holds.
#pragma once

#include <string>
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

struct WeekActionsInput {
    bool injured = false, offseason = false;
    bool nationalMatch = false, tournamentMatch = false;
    bool friendly = false;
};

struct WeekActions {
    bool playClub = false, playNational = false, skipWeek = false, playFriendly = false;

    bool Any() const { return playClub || playNational || skipWeek || playFriendly; }
};

namespace WeekActionsService {

WeekActions Plan(const WeekActionsInput& input);

}  // namespace WeekActionsService

enum class MidweekAhead { None, Cup, League, TwoCups, CupAndLeague };

namespace WeekAheadService {

MidweekAhead Midweek(bool slotOpen, int cupTies, bool leagueRound);
std::string Note(MidweekAhead midweek);

}  // namespace WeekAheadService
