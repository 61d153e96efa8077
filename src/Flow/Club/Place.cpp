#include "Flow/Club/Place.h"

#include "Context/HisClub.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Deals/ClubTalkService.h"
#include "Deals/ContractValueService.h"
#include "Deals/SquadPromiseService.h"
#include "Flow/Career.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/LastSeason.h"
#include "Flow/Money.h"
#include "Hero/SquadService.h"
#include "Platform/Text.h"

namespace GameFlow {

void RefreshSquadRole(Career& career) {
    CareerState& state = career.state;
    if (!state.rival.Exists()) return;
    const BalanceConfig& config = career.content.balance;
    state.squadRole = SquadService::Decide(career.hero, state, PlayerPosition(career), config,
                                           PlayerOrigin(career));
    state.promise.tiredThisWeek = SquadService::BelowStarterFloor(career.hero, config);
}

// ---- The promised role ----

static std::string Compensated(Career& career, const char* noMore) {
    const int64_t gross = SquadPromiseService::Compensate(career.state, career.content.balance);
    return gross < 1 ? std::string(L::T(noMore))
                     : L::F("Клуб признал нарушение: компенсация {0} на руки.",
                            Money::Format(PayFootball(career, gross)));
}

static std::string ClubMovesOn(Career& career, PromiseVerdict why, DemandVerdict tasks) {
    using enum SquadPromiseService::Reaction;
    struct Words {
        const char *listed, *lent;
    };
    static constexpr Words kTasks = {
        "Задачи клуба не выполнены — клуб выставил тебя на трансфер.",
        "Задачи клуба не выполнены — клуб готов отдать тебя в аренду в ближайшее окно."};
    static constexpr Words kRole = {
        "Ты не оправдал обещанную роль — клуб выставил тебя на трансфер.",
        "Ты не оправдал обещанную роль — клуб готов отдать тебя в аренду в ближайшее окно."};
    static constexpr Words kCoach = {
        "Тренер тебе не доверяет — клуб выставил тебя на трансфер.",
        "Тренер тебе не доверяет — клуб готов отдать тебя в аренду в ближайшее окно."};
    // Who did what his club had asked, or starts as often as it had promised, has failed nothing:
    // then it is his coach alone.
    const CareerState& state = career.state;
    const bool didAll = tasks == DemandVerdict::Excellent || tasks == DemandVerdict::Fine ||
                        state.promise.lastShare >=
                            ContractValueService::RoleShare(state.role, career.content.balance);
    const Words& words = why == PromiseVerdict::TasksFailed ? kTasks : didAll ? kCoach : kRole;
    switch (SquadPromiseService::ClubMovesOn(career.state, career.hero.ageYears)) {
        case TransferListed:
            return L::T(words.listed);
        case LoanApproved:
            return L::T(words.lent);
        case None:
            break;
    }
    return {};
}

// Whom it wanted to let go in winter may have won everybody over by May. Who asked to go still may.
static std::string ClubKeepsHim(CareerState& state) {
    const bool asked =
        state.lastRequestSeason == state.season && state.lastTalkAgreed && state.lastTalkRaise < 0;
    if (asked || state.promise.clubMovedSeason != state.season ||
        !(state.transferListed || state.loanApproved))
        return {};
    state.transferListed = state.loanApproved = false;
    return L::T("Ты оправдал обещанную роль — отпускать тебя клуб больше не хочет.");
}

std::string JudgePromise(Career& career, bool seasonEnd, DemandVerdict tasks) {
    CareerState& state = career.state;
    if (LoanContractService::OnLoan(state)) {
        state.promise = {};
        return {};
    }
    const BalanceConfig& config = career.content.balance;
    // He can neither stay for it nor be put up for sale.
    const bool leaves =
        state.hasPreContract || (seasonEnd && state.contractSeasonsLeft <= 1) || CareerEnds(career);
    const PromiseVerdict verdict = SquadPromiseService::Judge(state, seasonEnd, tasks, config);
    switch (verdict) {
        case PromiseVerdict::ClubBroke: {
            std::string line = L::T(
                "Клуб не сдержал обещание роли: ты выполнял своё, а играл меньше "
                "обещанного.");
            if (leaves) Text::AddPart(line, Compensated(career, ""), " ");
            return line;
        }
        case PromiseVerdict::PlayerFailed:
        case PromiseVerdict::TasksFailed:
            break;
        case PromiseVerdict::Kept:
            return seasonEnd && !leaves ? ClubKeepsHim(state) : std::string();
        default:
            return {};
    }
    // Nor does it sell whom it has just granted a new contract.
    return leaves || state.offers.pendingRaise ? std::string()
                                               : ClubMovesOn(career, verdict, tasks);
}

void ResolvePromiseBreach(Career& career, bool leave) {
    if (!PromiseBreachPending(career)) return;
    if (leave) SquadPromiseService::Leave(career.state);
    const std::string line =
        leave ? ClubTalkService::ListedLine(career.state, career.hero)
              : Compensated(career, "Ты остался. Компенсацию по этому контракту клуб уже платил.");
    career.AddToReport(LineKind::Event, line);
    career.Save();
    ShowCareer(career);
}

}  // namespace GameFlow
