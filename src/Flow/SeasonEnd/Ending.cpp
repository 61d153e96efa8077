#include "Flow/SeasonEnd/Ending.h"

#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Week/Calendar.h"
#include "Hero/AgingService.h"

namespace GameFlow {

void EndCareer(Career& career) {
    PayDeferredWage(career);
    career.hero.retired = true;
    CareerState& state = career.state;
    state.pendingOffers.clear();
    state.offersOptional = false;
    state.pendingEventId.clear();
    state.pendingInterviewId.clear();
    NationalState& national = career.data.national;
    national.tournamentId.clear();
    national.pendingMatch = national.pendingTournamentMatch = false;
}

void Retire(Career& career) {
    if (career.hero.retired || !AgingService::CanRetire(career.hero, career.content.balance))
        return;
    EndCareer(career);
    career.state.lastReport.clear();
    career.AddToReport(LineKind::Event, L::T("Ты объявил о завершении карьеры."));
    career.Save();
    ShowCareer(career);
}

// Challenges and achievements answer neutrally: their rules are still to come.
bool ChallengeOutcomePending(const Career&) {
    return false;
}
bool CheckChallenge(Career&, bool) {
    return false;
}
std::string CheckAchievements(Career&) {
    return {};
}

}  // namespace GameFlow
