// The next week begins, and with it what was counted in weeks comes or runs out.
#include "Flow/Week/PassingWeek.h"

#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/CareerFact.h"
#include "Flow/Club/Events.h"
#include "Flow/Club/Place.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Demands.h"
#include "Flow/Deals/Staff.h"
#include "Flow/Fame.h"
#include "Flow/Hero.h"
#include "Flow/Honours/Challenge.h"
#include "Flow/News/Social.h"
#include "Flow/TelemetryEvents.h"
#include "Hero/CaptainService.h"
#include "Hero/OriginService.h"
#include "Hero/ReputationService.h"
#include "Honours/LateChapterService.h"
#include "Season/LeagueTimetable.h"
#include "Season/PreseasonService.h"
#include "Season/SeasonService.h"

namespace GameFlow {

void WatchCoach(Career& career, PassingWeek& week) {
    if (week.club) career.Tell(LineKind::Week, CheckCoachSacking(career), LineTone::Bad);
}

void MoveOn(Career& career, PassingWeek& week) {
    CareerState& state = career.state;
    ReputationService::Weekly(career.hero, FameContextNow(career), career.content.balance);
    Note(career, {.kind = CareerFact::Kind::Week});
    week.twoMatches = week.club && state.recoveredDays > 0;  // he rested between them
    ++state.week;
    ++state.weeksLived;
    TelemetryEvents::WeekDone(career);
    if (week.club) ++state.matchWeek;
    WeeklyPolls(career);
    career.Tell(RollDemandSet(career));
}

// He was promised starts: a week without a round of his league takes none of them.
static bool HadRound(const Career& career) {
    const LeagueState* division = PlayerDivision(career);
    return division && TimetableOf(career, *division).HasRound(career.state.matchWeek - 1);
}

static void CountGuarantee(Career& career) {
    int& weeks = career.state.starterGuaranteeWeeksLeft;
    if (weeks > 0 && --weeks == 0)
        career.Tell(LineKind::Week, L::T("Обещанные недели в основе кончились: место снова надо "
                                         "выигрывать."));
}

static void JudgeMidSeason(Career& career) {
    if (career.state.matchWeek != SeasonWeeks(career) / 2) return;
    career.Tell(LineKind::Week, JudgePromise(career, false, DemandVerdict::None), LineTone::Bad);
    RollTrainerRoster(career);
    if (const size_t offers = career.state.trainerOffers.size(); offers > 0)
        career.Tell(LineKind::Week, L::F("Рынок тренеров обновился: себя предлагают {0}.", offers));
}

// The summer was left to him for it: he has signed elsewhere, or the tournament is over.
static void EndGoalOfSummer(Career& career) {
    CareerState& state = career.state;
    const bool tournamentOver =
        state.lateGoal == LateGoal::LastTournament && state.season > state.lateGoalSeason;
    if (tournamentOver) state.lateGoalDeadline = state.history.back().season;
    if (tournamentOver ||
        (state.lateGoal == LateGoal::HomeComeback && state.season > state.lateGoalDeadline &&
         !OriginService::IsHomeClub(career.hero, state.clubId)))
        career.Tell(LineKind::Week,
                    LateChapterService::SeasonEnd(career.hero, state, career.data.national,
                                                  state.history.back(), false));
}

static void BeginSeason(Career& career) {
    CareerState& state = career.state;
    state.week = state.matchWeek = 1;
    state.interestDeclined.clear();
    EndChallengeOfSummers(career);
    EndGoalOfSummer(career);
    career.Tell(LineKind::Week, L::F("Межсезонье закончилось: начинается сезон {0}.",
                                     SeasonService::SeasonLabel(state.season)));
    if (CaptainService::Eligible(state, career.hero, career.content.balance)) {
        state.captainOfferDue = true;
        state.captainOfferSeason = state.season;
    }
}

void CountDown(Career& career, PassingWeek& week) {
    CareerState& state = career.state;
    if (week.club) {
        JudgeMidSeason(career);
        if (!week.injured && HadRound(career)) CountGuarantee(career);
    }
    if (state.offseasonWeeksLeft == 2) PreseasonService::CloseCamp(state, career.content.balance);
    if (state.offseasonWeeksLeft > 0 && --state.offseasonWeeksLeft == 0) BeginSeason(career);
    career.Tell(LineKind::Week, CaptainWeek(career), LineTone::Bad);
    IntroWeek(career);
    WageDelayWeek(career);
}

}  // namespace GameFlow
