#include "Hero/MatchMarkService.h"

#include <algorithm>

#include "Context/WorldContext.h"
#include "Match/MatchMark.h"
#include "Records/Career.h"

static bool WasHisClub(const CareerState& career, const std::string& clubId) {
    return std::any_of(career.history.begin(), career.history.end(),
                       [&](const auto& season) { return season.clubId == clubId; });
}

// Lost by two goals or more the last time.
static bool WasRouted(const CareerState& career, const std::string& clubId) {
    const auto last =
        std::find_if(career.meetings.begin(), career.meetings.end(),
                     [&](const ClubMeeting& meeting) { return meeting.clubId == clubId; });
    return last != career.meetings.end() && last->opponentScore - last->teamScore >= 2;
}

MatchMark MatchMarkService::For(const WorldContext& ctx, const CareerState& career,
                                const std::string& opponentId) {
    if (opponentId.empty() || opponentId == career.clubId) return MatchMark::None;
    if (WasHisClub(career, opponentId)) return MatchMark::FormerClub;
    if (WasRouted(career, opponentId)) return MatchMark::Revenge;
    return ctx.IsDerby(career.clubId, opponentId) ? MatchMark::Derby : MatchMark::None;
}
