#include "Flow/Honours/Challenge.h"

#include "Context/HisClub.h"
#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/TelemetryEvents.h"
#include "Honours/ChallengeService.h"
#include "Honours/GlobalAchievements.h"
#include "Platform/Clock.h"
#include "Save/AlbumFile.h"

namespace GameFlow {

const ChallengeDef* ActiveChallenge(const Career& career) {
    return ChallengeService::Active(career.state);
}
const ChallengeDef* CareerChallenge(const Career& career) {
    return ChallengeCatalog::Find(career.state.challengeId);
}

// ---- How it goes ----

static void RecordChallengeMedal(Career& career, const ChallengeDef& challenge) {
    if (career.saves &&
        GlobalAchievements::MergeChallenge(GlobalAchievements::Read(), std::string(challenge.id),
                                           career.state.challengeMedal, Clock::UnixTime()))
        GlobalAchievements::Save();
}

bool CheckChallenge(Career& career, bool seasonBoundary) {
    const ChallengeDef* challenge = career.hero.retired ? nullptr : ActiveChallenge(career);
    if (!challenge) return false;
    CareerState& state = career.state;
    const ChallengeService::Attempt attempt{career.hero, state, career.data.national,
                                            career.content.world};
    const ChallengeStatus status = ChallengeService::Evaluate(*challenge, attempt, seasonBoundary);
    if (status == ChallengeStatus::Running) return false;
    state.challengeStatus = static_cast<int>(status);
    state.challengeOutcomeShown = false;
    if (status == ChallengeStatus::Done) {
        state.challengeMedal = ChallengeService::Medal(*challenge, attempt);
        // At its end the season counts already as the next one.
        state.challengeDoneSeason = state.season - seasonBoundary;
        state.challengeDoneAge = career.hero.ageYears;
        RecordChallengeMedal(career, *challenge);
    }
    TelemetryEvents::ChallengeFinished(career, seasonBoundary);
    return true;
}

static bool IsWonInSummer(const ChallengeDef* challenge) {
    return challenge && challenge->goal == ChallengeGoal::NationalTournament;
}

// He is judged at the club of his next season; or by his last summer, when his country has missed
// its tournament.
bool LosesChallenge(const Career& career, const SeasonRecord& season) {
    const ChallengeDef* challenge = ActiveChallenge(career);
    if (!challenge) return false;
    if (IsWonInSummer(challenge)) return ChallengeTimeLeft(career) < 1 && !TournamentAhead(career);
    const auto next = CopyOf(career.state);
    CareerState& state = *next;
    state.history.push_back(season);
    state.clubId = state.hasPreContract && state.contractSeasonsLeft < 2
                       ? state.preContract.clubId
                       : LoanContractService::Employer(state);
    state.loanParent.clubId.clear();
    state.leagueId = LeagueIdOfClub(career, state.clubId);
    const ChallengeService::Attempt attempt{career.hero, state, career.data.national,
                                            career.content.world};
    return ChallengeService::Evaluate(*challenge, attempt, true) == ChallengeStatus::Failed;
}

bool OfferBreaksChallenge(const Career& career, const ContractOffer& offer) {
    return offer.isPreContract
               ? ChallengeService::BreaksOnMoveInSummer(career.state, offer.clubId)
               : ChallengeService::BreaksOnMoveNow(career.state, offer.clubId, offer.isLoan);
}
std::string BreakLine(const Career& career, const ContractOffer& offer) {
    if (!OfferBreaksChallenge(career, offer)) return {};
    return L::F("Этот переход провалит испытание «{0}». Карьера на этом закончится.",
                L::T(CareerChallenge(career)->title));
}

// ---- Time runs out ----

void EndChallengeOfSummers(Career& career) {
    if (IsWonInSummer(ActiveChallenge(career))) CheckChallenge(career, true);
}

// In the summer that a season leads to he is a year older already.
int ChallengeTimeLeft(const Career& career) {
    const ChallengeDef* challenge = ActiveChallenge(career);
    if (!challenge) return 0;
    return ChallengeService::DeadlineLeft(*challenge, career.hero, career.state) -
           (IsWonInSummer(challenge) && !IsOffseason(career));
}

bool ChallengeWarningDue(const Career& career) {
    return ActiveChallenge(career) && !career.hero.retired &&
           career.state.challengeWarnedSeason != career.state.season &&
           ChallengeTimeLeft(career) < 2;
}

void MarkChallengeWarned(Career& career) {
    if (!CareerChallenge(career)) return;
    career.state.challengeWarnedSeason = career.state.season;
    career.SaveSoon();
}

}  // namespace GameFlow
