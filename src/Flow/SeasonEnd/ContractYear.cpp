#include "Flow/SeasonEnd/ContractYear.h"

#include "Context/GameCalendar.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Deals/ContractClauseService.h"
#include "Flow/Career.h"
#include "Flow/Deals/Signing.h"
#include "Flow/SeasonEnd/Report.h"
#include "Flow/Start/NewCareer.h"
#include "Season/SeasonService.h"

namespace GameFlow {

void TurnContractYear(Career& career, const std::string& leagueBefore) {
    CareerState& state = career.state;
    const BalanceConfig& config = career.content.balance;
    TellSeason(career, ReportBlock::Next, ReturnFromLoan(career));
    --state.contractSeasonsLeft;
    const auto move =
        ContractClauseService::MoveOf(leagueBefore, LeagueIdOfClub(career, state.clubId));
    TellSeason(career, ReportBlock::Next,
               ContractClauseService::ApplyNewSeason(state, move, config));
    if (career.hero.retired || career.hero.ageYears + 1 >= config.forcedRetirementAge) return;
    if (state.contractSeasonsLeft < 1) return EndContract(career);
    BlockOf(career, ReportBlock::Next)
        .Line(L::F("Контракт: до {0}.", SeasonDate::Of(GameCalendar::ContractEnd(
                                                           state.season, state.contractSeasonsLeft))
                                            .Long()));
}

}  // namespace GameFlow
