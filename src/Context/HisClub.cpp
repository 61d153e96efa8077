#include "Context/HisClub.h"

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

}  // namespace LoanContractService
