#include "Flow/MatchDay/MatchDay.h"

#include "Flow/Career.h"
#include "Flow/MatchDay/Friendlies.h"
#include "Flow/MatchDay/WeekEnd.h"
#include "Flow/MatchInPlay.h"

namespace GameFlow {

static bool AtFinals(const Career& career) {
    return career.data.national.pendingTournamentMatch;
}

std::optional<MatchInPlay> BeginMatchDay(Career& career, bool comesBack) {
    if (AtFinals(career)) return BeginFinalsMatch(career);
    if (career.data.national.pendingMatch) return BeginNationalMatch(career);
    return BeginClubMatch(career, comesBack);
}

std::optional<WeekEnd> EndMatchDay(Career& career, const MatchInPlay& match,
                                   const MatchResult& result) {
    if (match.Preseason()) return EndFriendly(career, match, result);
    if (!match.ForCountry()) return EndClubMatch(career, match, result);
    return AtFinals(career) ? EndFinalsMatch(career, match, result)
                            : EndNationalMatch(career, match, result);
}

std::optional<WeekEnd> WatchMatchDay(Career& career, const MatchInPlay& match) {
    if (!match.ForCountry()) return WatchClubMatch(career, match);
    return AtFinals(career) ? WatchFinalsMatch(career) : WatchNationalMatch(career);
}

}  // namespace GameFlow
