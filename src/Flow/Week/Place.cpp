#include "Flow/Week/Place.h"

#include "Core/L.h"
#include "Core/Money.h"
#include "Deals/ClubTalkService.h"
#include "Deals/LoanContractService.h"
#include "Flow/Career.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/MatchDay/Money.h"
#include "Hero/SquadPromiseService.h"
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

std::string JudgePromise(Career& career, bool seasonEnd, DemandVerdict tasks) {
    CareerState& state = career.state;
    if (LoanContractService::OnLoan(state)) {
        state.promise = {};
        return {};
    }
    const BalanceConfig& config = career.content.balance;
    const bool contractEnds = seasonEnd && state.contractSeasonsLeft <= 1;
    switch (SquadPromiseService::Judge(state, seasonEnd, tasks, config)) {
        case PromiseVerdict::ClubBroke: {
            std::string line = L::T(
                "Клуб не сдержал обещание роли: ты выполнял своё, а играл меньше "
                "обещанного.");
            // He can neither stay for it nor be put up for sale.
            if (contractEnds) Text::AddPart(line, Compensated(career, ""), " ");
            return line;
        }
        case PromiseVerdict::PlayerFailed:
            break;
        default:
            return {};
    }
    if (contractEnds) return {};  // he is free to go
    using enum SquadPromiseService::Reaction;
    const auto reaction = SquadPromiseService::ClubMovesOn(state, career.hero.ageYears);
    if (reaction == None) return {};
    // Who met what was asked of him has failed nothing, and may have played every match.
    const bool poor =
        seasonEnd && (tasks == DemandVerdict::Poor || tasks == DemandVerdict::Empty);
    if (!poor)
        return L::T(reaction == TransferListed
                        ? "Тренер тебе не доверяет — клуб выставил тебя на трансфер."
                        : "Тренер тебе не доверяет — клуб готов отдать тебя в аренду в ближайшее "
                          "окно.");
    return L::T(reaction == TransferListed
                    ? "Ты не оправдал обещанную роль — клуб выставил тебя на трансфер."
                    : "Ты не оправдал обещанную роль — клуб готов отдать тебя в аренду в "
                      "ближайшее окно.");
}

void ResolvePromiseBreach(Career& career, bool leave) {
    if (!PromiseBreachPending(career)) return;
    if (leave) SquadPromiseService::Leave(career.state);
    const std::string line =
        leave ? ClubTalkService::ListedLine(career.state)
              : Compensated(career, "Ты остался. Компенсацию по этому контракту клуб уже платил.");
    career.AddToReport(LineKind::Event, line);
    career.Save();
    ShowCareer(career);
}

}  // namespace GameFlow
