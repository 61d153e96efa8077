#include "Deals/LoanContractService.h"

#include <utility>

#include "Deals/ContractClauseService.h"
#include "Records/Career.h"

namespace LoanContractService {

bool OnLoan(const CareerState& career) {
    return !career.loanParent.clubId.empty();
}
const std::string& Employer(const CareerState& career) {
    return OnLoan(career) ? career.loanParent.clubId : career.clubId;
}

bool IsHisClub(const CareerState& career, std::string_view clubId) {
    return clubId == career.clubId || clubId == career.loanParent.clubId;
}
bool LeavesInSummer(const CareerState& career) {
    return OnLoan(career) || career.hasPreContract;
}

void Park(CareerState& career) {
    career.loanParent = {career.clubId,
                         career.wagePerWeek,
                         career.goalBonus,
                         career.contractSeasonsLeft,
                         career.matchBonus,
                         career.trophyBonus,
                         std::exchange(career.clauses, {}),
                         career.negotiatedExtras,
                         career.releaseClause,
                         std::exchange(career.releaseFee, 0),
                         ContractClauseService::Take(career),
                         std::exchange(career.promise, {})};
    career.loanParentPremium = career.demand.premiumPerTask;
    if (career.loanParentPremium > 0) career.loanParentDemand = career.demand.level;
}

void Restore(CareerState& career) {
    const ParentContract parent = std::exchange(career.loanParent, {});
    career.clubId = parent.clubId;
    career.wagePerWeek = parent.wagePerWeek;
    career.goalBonus = parent.goalBonus;
    career.matchBonus = parent.matchBonus;
    career.trophyBonus = parent.trophyBonus;
    career.contractSeasonsLeft = parent.seasonsLeft;
    career.negotiatedExtras = parent.negotiatedExtras;
    career.releaseClause = parent.releaseClause;
    career.releaseFee = parent.releaseFee;
    career.starterGuaranteeWeeksLeft = 0;
    ContractClauseService::Put(career, parent.terms);
    career.clauses = parent.clauses;
    career.promise = parent.promise;
}

}  // namespace LoanContractService
