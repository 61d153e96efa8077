#include "Flow/Week/Interrupts.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "Flow/MatchDay/Money.h"
#include "Flow/MatchDay/Setup.h"
#include "Flow/Start/NewCareer.h"
#include "Flow/Week/Calendar.h"
#include "Flow/Week/Events.h"
#include "Hero/EventHistory.h"
#include "Hero/InterviewService.h"
#include "Hero/RivalService.h"
#include "Hero/SquadPromiseService.h"
#include "Hero/SquadService.h"
#include "Hero/TrustService.h"
#include "Season/PreseasonService.h"
#include "World/WorldRivalService.h"

namespace GameFlow {

void MarkInterrupt(Career& career) {
    career.state.thisWeek.interruptMarked = true;
    career.state.interruptCooldown = std::max(0, career.content.balance.weeksBetweenInterrupts);
}
bool InterruptCooldownPassed(const Career& career) {
    return career.state.interruptCooldown < 1;
}

// ---- Interviews ----

void RollInterview(Career& career, const MatchResult& result) {
    const BalanceConfig& config = career.content.balance;
    if (HasPendingInterrupt(career) || !InterruptCooldownPassed(career) ||
        career.random.NextDouble() > config.interviewChancePerMatch)
        return;
    const InterviewDef* interview = InterviewService::Pick(
        career.content.interviews,
        {career.hero, career.state, result, TrustService::RatingShift(PlayerPosition(career))},
        career.random, config);
    if (!interview) return;
    career.state.pendingInterviewId = interview->id;
    EventHistory::Remember(career.state, interview->id);
    MarkInterrupt(career);
}

const InterviewDef* PendingInterview(const Career& career) {
    return InterviewService::Find(career.content.interviews, career.state.pendingInterviewId);
}

void ChooseInterviewOption(Career& career, int index) {
    const InterviewDef* interview = PendingInterview(career);
    if (!interview) return;
    const auto said = InterviewService::ApplyAnswer(*interview, index, career.hero, career.state,
                                                    career.content.balance);
    if (!said) return;
    career.AddToReport(LineKind::Event, L::F("Интервью после матча: {0}", *said));
    career.SaveSoon();
    ShowCareer(career);
}

// ---- The promised role ----

std::string JudgePromise(Career& career, bool seasonEnd, DemandVerdict tasks) {
    CareerState& state = career.state;
    if (!state.loanParentClubId.empty()) {
        state.promise = {};
        return {};
    }
    const BalanceConfig& config = career.content.balance;
    switch (SquadPromiseService::Judge(state, seasonEnd, tasks, config)) {
        case PromiseVerdict::ClubBroke:
            return L::T(
                "Клуб не сдержал обещание роли: ты выполнял своё, а играл меньше "
                "обещанного.");
        case PromiseVerdict::PlayerFailed:
            break;
        default:
            return {};
    }
    using enum SquadPromiseService::Reaction;
    const auto reaction = SquadPromiseService::ClubMovesOn(state, career.hero.ageYears);
    if (reaction == None) return {};
    return L::T(reaction == TransferListed
                    ? "Ты не оправдал обещанную роль — клуб выставил тебя на трансфер."
                    : "Ты не оправдал обещанную роль — клуб готов отдать тебя в аренду в "
                      "ближайшее окно.");
}

static std::string StayDespiteBreach(Career& career) {
    const int64_t gross = SquadPromiseService::Compensate(career.state, career.content.balance);
    if (gross < 1) return L::T("Ты остался. Компенсацию по этому контракту клуб уже платил.");
    const int64_t net = TakeFootball(career, gross);
    career.hero.money += net;
    return L::F("Клуб признал нарушение: компенсация {0} на руки.", Money::Format(net));
}

void ResolvePromiseBreach(Career& career, bool leave) {
    if (!PromiseBreachPending(career)) return;
    if (leave) SquadPromiseService::Leave(career.state);
    const std::string line =
        leave ? std::string(
                    L::T("Клуб выставил тебя на трансфер — жди предложений в ближайшее окно."))
              : StayDespiteBreach(career);
    career.AddToReport(LineKind::Event, line);
    career.Save();
    ShowCareer(career);
}

// ---- The rival ----

WorldRivalService::Hero RivalHero(Career& career) {
    return {career.state, career.World(), career.content.balance, career.hero.positionId,
            career.hero.lastName};
}
void BindWorldRival(Career& career) {
    WorldRivalService::Bind(RivalHero(career));
}

void MeetRival(Career& career, int offset) {
    MeetStranger(career, offset);
    BindWorldRival(career);
}

void MeetStranger(Career& career, int offset) {
    CareerState& state = career.state;
    SquadService::AssignRival(state, career.World().Strength(state.clubId), HomeNameBank(career),
                              career.random, career.content.balance, career.hero.lastName);
    state.rival.ovrAdjust = offset;
    state.rival.ovr = std::max(1, state.rival.ovr + offset);
}

static std::string SignNewRival(Career& career) {
    const RivalState& rival = career.state.rival;
    MeetRival(career, RivalService::ReplacementOffset(career.state, career.content.balance));
    return L::F("На твою позицию взяли {0} — OVR {1}.", rival.name, rival.ovr);
}

std::string RivalWeek(Career& career, bool playerAvailable) {
    CareerState& state = career.state;
    const BalanceConfig& config = career.content.balance;
    const std::string name = state.rival.name;
    const RivalService::WeekNews news =
        RivalService::Week(state.rival, state.squadRole, playerAvailable, career.random, config);
    RivalService::PracticeWeek(state.rival, career.hero, config);
    PreseasonService::FadeRound(state);
    std::string line;
    if (news.injuredForWeeks > 0)
        line = L::F("{0} травмирован — вне игры {1}. Место в старте твоё.", name,
                    Plural::Weeks(news.injuredForWeeks));
    else if (news.recovered)
        line = L::F("{0} вылечился и снова готов играть.", name);
    else if (news.replacementDue)
        line = SignNewRival(career);
    RaiseRivalEvent(career, RivalService::DirectedEventId(news));
    return line;
}

}  // namespace GameFlow
