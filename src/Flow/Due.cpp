#include "Flow/Due.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Deals/SponsorService.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/Money.h"
#include "Flow/RunningCalendar.h"
#include "Flow/TransferNotice.h"
#include "Hero/InterviewService.h"
#include "Honours/AwardCalendar.h"
#include "Honours/ChallengeService.h"
#include "Life/EventService.h"
#include "Life/LifeContext.h"
#include "Life/LifeDeedService.h"
#include "Life/LifeStoryDirector.h"
#include "Platform/Lists.h"

namespace GameFlow {

// ---- What waits ----

NationalTournamentRecord* PendingNationalAward(Career& career) {
    return FirstOf(career.data.national.tournamentHistory, [](const auto& record) {
        return record.awardsResolved && !record.awardsSeen && record.WonAward();
    });
}

SeasonRecord* PendingBallonDor(Career& career) {
    return AwardCalendar::Pending(career.state, GameCalendar::ToDay(CalendarDate(career)));
}

const SeasonReport* PendingSeasonReport(const Career& career) {
    return career.state.seasonReport ? &*career.state.seasonReport : nullptr;
}

bool ChallengeOutcomePending(const Career& career) {
    const CareerState& state = career.state;
    return ChallengeCatalog::Find(state.challengeId) && !career.hero.retired &&
           state.challengeStatus != static_cast<int>(ChallengeStatus::Running) &&
           !state.challengeOutcomeShown;
}

const TransferNotice* PendingTransferNotice(Career& career) {
    const TransferNotices& notices = career.Kept<TransferNotices>();
    return notices.empty() ? nullptr : &notices.front();
}

const InterviewDef* PendingInterview(const Career& career) {
    return InterviewService::Find(career.content.interviews, career.state.pendingInterviewId);
}

const SponsorContract* PendingRenewalContract(const Career& career) {
    const CareerState& state = career.state;
    if (!state.pendingSponsorIsRenewal) return nullptr;
    return FirstOf(career.hero.sponsors, [&](const SponsorContract& deal) {
        return deal.sponsorId == state.pendingSponsorId;
    });
}

// A deal may have ended while its renewal waited: then there is nothing to decide.
const SponsorDef* PendingSponsor(const Career& career) {
    const CareerState& state = career.state;
    if (state.pendingSponsorIsRenewal && !PendingRenewalContract(career)) return nullptr;
    return SponsorService::Find(career.content.sponsors, state.pendingSponsorId);
}

bool PromiseBreachPending(const Career& career) {
    return career.state.promise.breachPending;
}

bool CalendarImmediateDecision(Career& career) {
    const CareerState& state = career.state;
    return PendingSeasonReport(career) || career.hero.retired || PendingNationalAward(career) ||
           PendingBallonDor(career) || !state.offers.pending.empty() ||
           !state.pendingInterviewId.empty() || PromiseBreachPending(career) ||
           PendingTransferNotice(career) || ChallengeOutcomePending(career);
}

bool CalendarDatedDecision(const Career& career) {
    return !career.state.pendingEventId.empty() || !career.state.pendingSponsorId.empty();
}

bool HasPendingInterrupt(const Career& career) {
    const CareerState& state = career.state;
    return CalendarDatedDecision(career) || !state.pendingInterviewId.empty() ||
           PromiseBreachPending(career) || !state.offers.pending.empty();
}

static Date InterruptDate(Career& career) {
    const int day = career.state.calendarDecisionDay;
    return day > 0 ? GameCalendar::FromDay(day) : GameCalendar::InterruptDate(StopDate(career));
}

// A decision gets its day when it is first asked for.
bool CalendarDefersDecision(Career& career) {
    CareerState& state = career.state;
    if (career.hero.positionId.empty() || CalendarImmediateDecision(career)) return false;
    if (!CalendarDatedDecision(career)) {
        state.calendarDecisionDay = 0;
        return false;
    }
    const int today = GameCalendar::ToDay(CalendarDate(career));
    if (state.calendarDecisionDay < 1)
        state.calendarDecisionDay = std::max(today, GameCalendar::ToDay(InterruptDate(career)));
    return today < state.calendarDecisionDay;
}

// ---- The one that is shown ----

// Content may go with an update: what waited for it is forgotten.
static void DropStaleIds(Career& career) {
    CareerState& state = career.state;
    const bool stale = !state.pendingInterviewId.empty() || !state.pendingEventId.empty() ||
                       !state.pendingSponsorId.empty();
    if (!stale) return;
    state.pendingInterviewId.clear();
    state.pendingEventId.clear();
    state.pendingSponsorId.clear();
    state.pendingSponsorIsRenewal = false;
    career.SaveSoon();
}

Due NextDue(Career& career) {
    if (PendingNationalAward(career)) return Due::NationalAward;
    if (PendingBallonDor(career)) return Due::GoldenBall;
    if (CalendarDefersDecision(career)) return Due::Hub;
    if (career.hero.positionId.empty()) return Due::Creation;
    if (PendingSeasonReport(career)) return Due::SeasonReport;
    if (ChallengeOutcomePending(career)) return Due::ChallengeOutcome;
    if (career.hero.retired) return career.hero.epilogueShown ? Due::History : Due::Epilogue;
    if (PendingTransferNotice(career)) return Due::TransferNotice;
    if (PromiseBreachPending(career)) return Due::PromiseBreach;
    if (!career.state.offers.pending.empty()) return Due::Offers;
    if (PendingInterview(career)) return Due::Interview;
    if (EventService::Find(career.content.events, career.state.pendingEventId)) return Due::Event;
    if (PendingSponsor(career)) return Due::Sponsor;
    DropStaleIds(career);
    return Due::Hub;
}

static bool SomethingCameUp(Career& career) {
    const std::vector<ReportLine>& report = career.state.lastReport;
    return CalendarImmediateDecision(career) || career.data.national.MatchPending() ||
           (HasPendingInterrupt(career) && !CalendarDefersDecision(career)) ||
           (!report.empty() && report.front().forcedSale) ||
           (CantPayNextWeek(career) && !career.Kept<RunningCalendar>().isPoor);
}

void SettleLife(Career& career) {
    const LifeContext life = LifeOf(career);
    LifeStoryDirector::Sync(life.player, life.career, life.tales);
    LifeDeedService::FollowGoal(life);
    LifeDeedService::Refresh(life);
}

// Time that runs goes on from one week to the next.
void ShowCareer(Career& career) {
    SettleLife(career);
    const Due due = NextDue(career);
    if (SomethingCameUp(career)) StopCalendar(career, false);
    if (career.view) career.view->Show(due);
}

}  // namespace GameFlow
