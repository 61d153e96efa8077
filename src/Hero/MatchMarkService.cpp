#include "Hero/MatchMarkService.h"

#include "Context/HisClub.h"
#include "Context/WorldContext.h"
#include "Hero/MeetingMemory.h"
#include "Match/MatchMark.h"
#include "Platform/Lists.h"
#include "Records/Career.h"

bool MatchMarkService::WasHisClub(const CareerState& career, const std::string& clubId) {
    return !LoanContractService::IsHisClub(career, clubId) &&
           (Contains(career.clubsBefore, clubId) ||
            FirstOf(career.history, [&](const auto& season) { return season.With(clubId); }));
}

MatchMark MatchMarkService::For(const WorldContext& ctx, const CareerState& career,
                                const std::string& opponentId) {
    if (opponentId.empty() || opponentId == career.clubId) return MatchMark::None;
    if (WasHisClub(career, opponentId)) return MatchMark::FormerClub;
    if (MeetingMemory::WasRouted(career, opponentId)) return MatchMark::Revenge;
    return ctx.IsDerby(career.clubId, opponentId) ? MatchMark::Derby : MatchMark::None;
}
