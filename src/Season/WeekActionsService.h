// What the hero can do with this week.
#pragma once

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
