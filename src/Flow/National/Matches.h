// Matches of the national team in the windows of a season: friendlies, qualifying and the nations
// league.
#pragma once

#include <optional>
#include <string>

struct Career;
namespace NationalSchedule {
struct Entry;
}

namespace GameFlow {

// What the season needs: the draws, what was played before today, and friendlies for free dates.
void EnsureNationalPlan(Career& career);
void PlayQualifying(Career& career, int day);  // what is due on the day and before it
std::string NationsLeagueCatchUp(Career& career, int day);
void PlayFriendlies(Career& career, int day);  // without him

bool IsNationalWindowNow(const Career& career);
int CurrentNationalSlot(const Career& career);  // -1 outside the windows
// The match of his country in the window that is open, or none.
std::optional<NationalSchedule::Entry> CurrentNationalMatch(const Career& career);

// "Чемпионат Европы 2028"
std::string NationalTournamentTitle(const NationalSchedule::Entry& entry);
// Of the match that waits for him, "Отбор · Чемпионат мира 2030"; empty without one.
std::string PendingNationalTitle(const Career& career);

}  // namespace GameFlow
