#include "Hero/MatchMarkService.h"

#include <algorithm>

#include "Context/WorldContext.h"
#include "Hero/MeetingMemory.h"
#include "Match/MatchMark.h"
#include "Records/Career.h"

static bool WasHisClub(const CareerState& career, const std::string& clubId) {
    return std::any_of(career.history.begin(), career.history.end(),
                       [&](const auto& season) { return season.clubId == clubId; });
}

MatchMark MatchMarkService::For(const WorldContext& ctx, const CareerState& career,
                                const std::string& opponentId) {
    if (opponentId.empty() || opponentId == career.clubId) return MatchMark::None;
    if (WasHisClub(career, opponentId)) return MatchMark::FormerClub;
    if (MeetingMemory::WasRouted(career, opponentId)) return MatchMark::Revenge;
    return ctx.IsDerby(career.clubId, opponentId) ? MatchMark::Derby : MatchMark::None;
}
