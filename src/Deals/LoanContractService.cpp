#include "Deals/LoanContractService.h"

#include <utility>

#include "Deals/ContractClauseService.h"
#include "Records/Career.h"

namespace LoanContractService {

bool OnLoan(const CareerState& career) {
    return !career.loanParentClubId.empty();
}
const std::string& Employer(const CareerState& career) {
    return OnLoan(career) ? career.loanParentClubId : career.clubId;
}

bool IsHisClub(const CareerState& career, std::string_view clubId) {
    return clubId == career.clubId || clubId == career.loanParentClubId;
}
bool LeavesInSummer(const CareerState& career) {
    return OnLoan(career) || career.hasPreContract;
}

void Park(CareerState& career) {
    career.loanParentClubId = career.clubId;
    career.loanParentWage = career.wagePerWeek;
    career.loanParentGoalBonus = career.goalBonus;
    career.loanParentMatchBonus = career.matchBonus;
    career.loanParentTrophyBonus = career.trophyBonus;
    career.loanParentSeasonsLeft = career.contractSeasonsLeft;
    career.loanParentNegotiatedExtras = career.negotiatedExtras;
    career.loanParentRelease = career.releaseClause;
    career.loanParentReleaseFee = std::exchange(career.releaseFee, 0);
    career.loanParentTerms = ContractClauseService::Take(career);
    career.loanParentClauses = std::exchange(career.clauses, {});
    career.loanParentPromise = std::exchange(career.promise, {});
    career.loanParentPremium = career.demand.premiumPerTask;
    if (career.loanParentPremium > 0) career.loanParentDemand = career.demand.level;
}

void Restore(CareerState& career) {
    career.clubId = std::exchange(career.loanParentClubId, {});
    career.wagePerWeek = std::exchange(career.loanParentWage, 0);
    career.goalBonus = std::exchange(career.loanParentGoalBonus, 0);
    career.matchBonus = std::exchange(career.loanParentMatchBonus, 0);
    career.trophyBonus = std::exchange(career.loanParentTrophyBonus, 0);
    career.contractSeasonsLeft = std::exchange(career.loanParentSeasonsLeft, 0);
    career.negotiatedExtras = std::exchange(career.loanParentNegotiatedExtras, 0);
    career.releaseClause = std::exchange(career.loanParentRelease, false);
    career.releaseFee = std::exchange(career.loanParentReleaseFee, 0);
    career.starterGuaranteeWeeksLeft = 0;
    ContractClauseService::Put(career, std::exchange(career.loanParentTerms, {}));
    career.clauses = std::exchange(career.loanParentClauses, {});
    career.promise = std::exchange(career.loanParentPromise, {});
}

}  // namespace LoanContractService
