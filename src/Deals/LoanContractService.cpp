#include "Deals/LoanContractService.h"

#include <utility>

#include "Records/Career.h"

namespace LoanContractService {

void Park(CareerState& career) {
    career.loanParent = {std::exchange(career.Terms(), {}), career.clubId,
                         career.contractSeasonsLeft, std::exchange(career.promise, {})};
    career.loanParentPremium = career.demand.premiumPerTask;
    if (career.loanParentPremium > 0) career.loanParentDemand = career.demand.level;
}

void Restore(CareerState& career) {
    const ParentContract parent = std::exchange(career.loanParent, {});
    career.Terms() = parent;
    career.clubId = parent.clubId;
    career.contractSeasonsLeft = parent.seasonsLeft;
    career.promise = parent.promise;
    career.starterGuaranteeWeeksLeft = 0;
}

}  // namespace LoanContractService
