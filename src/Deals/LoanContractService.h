// A loan: the contract with the parent club rests, and comes back whole.
#pragma once

struct CareerState;

namespace LoanContractService {

void Park(CareerState& career);  // before the loan's terms are taken over
void Restore(CareerState& career);

}  // namespace LoanContractService
