#include "Flow/SeasonEnd/Ending.h"

#include <optional>

#include "Context/HisClub.h"
#include "Core/L.h"
#include "Deals/LoanContractService.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/Honours/Achievements.h"
#include "Flow/Honours/Challenge.h"
#include "Flow/Money.h"
#include "Flow/Names.h"
#include "Flow/SeasonEnd/Remembered.h"
#include "Flow/TelemetryEvents.h"
#include "Hero/AgingService.h"
#include "Hero/CaptainService.h"
#include "Honours/CareerLegacy.h"
#include "Honours/ChallengeService.h"
#include "Honours/HeirService.h"
#include "Honours/LateChapterService.h"
#include "Platform/Lists.h"
#include "Press/HeroPostService.h"
#include "Press/SocialMessages.h"
#include "Save/HallOfFame.h"
#include "Season/LeagueService.h"
#include "Season/SeasonService.h"
#include "World/PeopleMemory.h"

namespace GameFlow {

// ---- The last goal ----

// It is offered as a season begins, and not again until the next one.
static bool ArmbandAhead(const Career& career) {
    return career.state.captainOfferDue ||
           (IsOffseason(career) &&
            CaptainService::Eligible(career.state, career.hero, career.content.balance));
}

std::vector<LateGoal> LateGoalsAvailable(const Career& career) {
    const BalanceConfig& config = career.content.balance;
    if (!LateChapterService::Eligible(career.hero, config)) return {};
    const bool isLast = AgingService::InLastSeason(career.hero, config);
    const NationalState& national = career.data.national;
    const bool playsThere = !national.tournamentId.empty();  // it would count as the next one
    auto goals = LateChapterService::Available(career.hero, career.state, national,
                                               !isLast && !playsThere && TournamentAhead(career));
    // He has until the end of next season, and his club calls him when his contract is over.
    if (isLast || career.state.contractSeasonsLeft > 2) std::erase(goals, LateGoal::HomeComeback);
    if (!ArmbandAhead(career)) std::erase(goals, LateGoal::Captain);
    const LeagueState* division = PlayerDivision(career);
    if (division && LeagueService::SeasonOver(*division) && !IsOffseason(career))
        std::erase(goals, LateGoal::HoldPlace);  // no round is left for it
    return goals;
}

void ChooseLateGoal(Career& career, LateGoal goal) {
    if (!Contains(LateGoalsAvailable(career), goal)) return;
    LateChapterService::Choose(career.state, career.data.national, goal);
    career.Save();
}

// ---- Retiring ----

// Who stops before his first match for a new club, or for the one that had lent him out, ends his
// career where he has played last.
static bool StopsWherePlayedLast(Career& career) {
    CareerState& state = career.state;
    if (state.history.empty()) return false;
    const SeasonRecord& last = state.history.back();
    const std::string leagueId = LeagueIdOfClub(career, last.clubId);
    if (last.clubId == state.clubId || leagueId.empty()) return false;  // an update may drop a club
    if (LoanContractService::OnLoan(state)) LoanContractService::Restore(state);
    if (state.clubId != last.clubId) state.wagePerWeek = 0;  // the contract was with the other one
    state.clubId = last.clubId;
    state.leagueId = leagueId;
    state.joinFee = last.joinFee;
    return true;
}

void EndCareer(Career& career) {
    TelemetryEvents::Retired(career);
    HeroPostService::OnRetire(career.data);
    PayDeferredWage(career);
    while (!career.hero.deposits.empty())
        ResolveDeposits(career);  // they end without him, but for him no week does any more
    career.hero.retired = true;
    CareerState& state = career.state;
    if (!StopsWherePlayedLast(career))
        PeopleMemory::OnLeaveClub(state, career.data.world, state.clubId);
    LateChapterService::CareerEnd(career.hero, state, career.data.national);
    SocialMessages::OnLeaveClub(career.hero.social);
    state.offers.Clear();
    state.pendingEventId.clear();
    state.pendingInterviewId.clear();
    state.pendingSponsorId.clear();
    NationalState& national = career.data.national;
    national.tournamentId.clear();
    national.pendingMatch = national.pendingTournamentMatch = national.calledUp = false;
}

void Retire(Career& career) {
    if (career.hero.retired || !AgingService::CanRetire(career.hero, career.content.balance))
        return;
    career.state.lastReport.clear();
    career.AddToReport(LineKind::Event, L::T("Ты объявил о завершении карьеры."));
    RememberUnfinishedSeason(career);
    EndCareer(career);
    career.Save();
    ShowCareer(career);
}

// ---- His challenge is over ----

static ChallengeStatus OutcomeOf(const Career& career) {
    return CareerChallenge(career) ? static_cast<ChallengeStatus>(career.state.challengeStatus)
                                   : ChallengeStatus::Running;
}

static void CloseChallenge(Career& career) {
    career.state.challengeOutcomeShown = true;
    career.Save();
    ShowCareer(career);
}

void ChallengeContinue(Career& career) {
    if (OutcomeOf(career) == ChallengeStatus::Done) CloseChallenge(career);
}

void ChallengeFinishCareer(Career& career) {
    if (OutcomeOf(career) == ChallengeStatus::Running) return;
    if (!career.hero.retired) {
        RememberUnfinishedSeason(career);
        EndCareer(career);
    }
    CloseChallenge(career);
}

// ---- The last page ----

CareerVerdict::Result VerdictOf(const Career& career) {
    return CareerVerdict::Of(
        CareerVerdict::Collect(career.hero, career.state, career.data.national));
}

// Made once: the moment at which it was finished tells a card from others.
static const HallEntry& CardOf(Career& career, const std::string& afterKey) {
    auto& card = career.Kept<std::optional<HallEntry>>();
    if (card) return *card;
    const CareerVerdict::Result verdict = VerdictOf(career);
    const auto isDaughter = [&](std::string_view name) {
        return HeirService::IsDaughter(name, career.content.world, HomeNameBank(career));
    };
    return card.emplace(HallOfFame::EntryOf(
        career.data,
        {verdict, career.World().ClubName(career.state.clubId),
         CareerLegacy::AfterLine(afterKey, PlayerOrigin(career)), afterKey, isDaughter}));
}

Files::Storage FinishEpilogue(Career& career, const std::string& afterKey) {
    if (!career.hero.epilogueShown) {
        const Files::Storage card =
            career.saves ? HallOfFame::Add(CardOf(career, afterKey)) : Files::Storage::Stored;
        if (card != Files::Storage::Stored && Files::CanKeep()) return card;
        career.hero.epilogueShown = true;
        CheckAchievements(career);
        career.Save();
    }
    return Files::Storage::Stored;
}

}  // namespace GameFlow
