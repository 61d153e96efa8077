// Matches of the national team in the windows of a season: friendlies, qualifying and the nations
// league.
#pragma once

#include <optional>
#include <string>

#include "Platform/Date.h"

struct Career;
struct MatchInPlay;
struct MatchResult;
struct WeekEnd;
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
// The match of his country in the window that is open, or none.
std::optional<NationalSchedule::Entry> CurrentNationalMatch(const Career& career);

// None when nobody is left to play against.
std::optional<MatchInPlay> BeginNationalMatch(Career& career);
// None while the window has another match for him.
std::optional<WeekEnd> EndNationalMatch(Career& career, const MatchInPlay& match,
                                        const MatchResult& result);
std::optional<WeekEnd> WatchNationalMatch(Career& career);

// "Чемпионат Европы 2028"
std::string NationalTournamentTitle(const NationalSchedule::Entry& entry);
// Of the match that waits for him, "Отбор · Чемпионат мира 2030"; empty without one.
std::string PendingNationalTitle(const Career& career);
// `decided` is how a tie was, empty for a match of a group.
void TellNationalScore(Career& career, const std::string& title, const std::string& opponentId,
                       const MatchResult& result, const std::string& decided);

}  // namespace GameFlow
