// A day with a match of his, for his club or his country. The calendar begins it, has the match
// played and ends it.
#pragma once

#include <optional>

struct Career;
struct MatchInPlay;
struct MatchResult;
struct WeekEnd;

namespace GameFlow {

// The match that is due; none when a situation comes up on his way, or nobody is left to play
// against. Whoever comes back into a match that he had left is there already.
std::optional<MatchInPlay> BeginMatchDay(Career& career, bool comesBack);
// The week ends with it, unless other games of his follow: then there is none.
std::optional<WeekEnd> EndMatchDay(Career& career, const MatchInPlay& match,
                                   const MatchResult& result);
std::optional<WeekEnd> WatchMatchDay(Career& career, const MatchInPlay& match);  // without him

// ---- For his club: ClubMatch.cpp, and how it ends in ClubResult.cpp ----
std::optional<MatchInPlay> BeginClubMatch(Career& career, bool comesBack);
std::optional<WeekEnd> EndClubMatch(Career& career, const MatchInPlay& match,
                                    const MatchResult& result);
std::optional<WeekEnd> WatchClubMatch(Career& career, const MatchInPlay& match);

// ---- For his country, in a window of the season: NationalMatch.cpp ----
std::optional<MatchInPlay> BeginNationalMatch(Career& career);
std::optional<WeekEnd> EndNationalMatch(Career& career, const MatchInPlay& match,
                                        const MatchResult& result);
std::optional<WeekEnd> WatchNationalMatch(Career& career);

// ---- At the finals of a tournament: FinalsMatch.cpp ----
std::optional<MatchInPlay> BeginFinalsMatch(Career& career);
std::optional<WeekEnd> EndFinalsMatch(Career& career, const MatchInPlay& match,
                                      const MatchResult& result);
std::optional<WeekEnd> WatchFinalsMatch(Career& career);

}  // namespace GameFlow
