#include "Flow/MatchDay/Money.h"

#include <utility>

#include "Core/L.h"
#include "Core/Money.h"
#include "Deals/AgentService.h"
#include "Deals/ContractClauseService.h"
#include "Deals/PeopleResults.h"
#include "Flow/Career.h"
#include "Flow/Deals/Sponsors.h"
#include "Flow/Week/Dates.h"
#include "Life/IncomeService.h"
#include "Match/MatchResult.h"

namespace GameFlow {

int64_t MatchMoney(const Career& career, const MatchResult& result) {
    return ContractClauseService::MatchMoney(result.playerGoals, result.playerAssists,
                                             career.state);
}

int64_t TakeMatchMoney(Career& career, const MatchResult& result) {
    const bool doubled = std::exchange(career.Kept<MatchBonus>(), {}).doubled;
    return MatchMoney(career, result) * (doubled ? 2 : 1);
}

int64_t TakeFootball(Career& career, int64_t gross) {
    const int64_t commission = AgentService::CommissionTaken(gross, career.state);
    if (commission > 0) {
        career.state.agentPaidTotal += commission;
        PeopleResults::Record(career.state, PeopleRole::Agent, {.paid = commission});
    }
    return IncomeService::Net(gross, MoneySource::Football, HomeCountryOfClub(career),
                              career.content.balance, career.state);
}

std::string PayCapBonus(Career& career) {
    if (career.state.capBonus < 1) return {};
    const int64_t net = TakeFootball(career, career.state.capBonus);
    career.hero.money += net;
    return L::F("Бонус клуба за матч сборной: {0} на руки.", Money::Format(net));
}

std::string WeekMoneyLine(int64_t wageNet, int64_t brandsNet, int64_t upkeepPaid) {
    std::string parts;
    const auto add = [&](const char* text, int64_t amount) {
        if (amount > 0) parts += (parts.empty() ? "" : ", ") + L::F(text, Money::Format(amount));
    };
    add("зарплата после налога +{0}", wageNet);
    add("реклама +{0}", brandsNet);
    add("расходы −{0}", upkeepPaid);
    return parts.empty() ? "" : L::T("За неделю:") + " " + parts + ".";
}

}  // namespace GameFlow
