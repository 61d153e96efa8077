#include "Flow/MatchDay/MatchDay.h"

#include "Flow/Career.h"
#include "Flow/MatchDay/Friendlies.h"
#include "Flow/MatchDay/WeekEnd.h"
#include "Flow/MatchInPlay.h"

namespace GameFlow {

std::optional<MatchInPlay> BeginMatchDay(Career& career, bool comesBack) {
    const NationalState& national = career.data.national;
    if (national.pendingTournamentMatch) return BeginFinalsMatch(career);
    if (national.pendingMatch) return BeginNationalMatch(career);
    return BeginClubMatch(career, comesBack);
}

std::optional<WeekEnd> EndMatchDay(Career& career, const MatchInPlay& match,
                                   const MatchResult& result) {
    if (match.Preseason()) return EndFriendly(career, match, result);
    if (!match.ForCountry()) return EndClubMatch(career, match, result);
    return match.atFinals ? EndFinalsMatch(career, match, result)
                          : EndNationalMatch(career, match, result);
}

std::optional<WeekEnd> WatchMatchDay(Career& career, const MatchInPlay& match) {
    if (!match.ForCountry()) return WatchClubMatch(career, match);
    return match.atFinals ? WatchFinalsMatch(career) : WatchNationalMatch(career);
}

}  // namespace GameFlow
