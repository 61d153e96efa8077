// A loan: the contract with the parent club rests, and comes back whole.
#pragma once

#include <string>

struct CareerState;

namespace LoanContractService {

bool OnLoan(const CareerState& career);
const std::string& Employer(const CareerState& career);  // whose contract he has

void Park(CareerState& career);  // before the loan's terms are taken over
void Restore(CareerState& career);

}  // namespace LoanContractService
