#include "Season/WeekActionsService.h"

WeekActions WeekActionsService::Plan(const WeekActionsInput& input) {
    const bool due = input.nationalMatch || input.tournamentMatch;
    WeekActions actions;
    actions.playClub = !input.injured && !input.offseason && !due;
    actions.playNational = !input.injured && due;
    actions.playFriendly = input.friendly && input.offseason && !input.injured && !due;
    actions.skipWeek = input.injured || (input.offseason && !due && !input.friendly);
    return actions;
}
