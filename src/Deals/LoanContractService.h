// A loan: the contract with the parent club rests, and comes back whole.
#pragma once

#include <string>

struct CareerState;

namespace LoanContractService {

bool OnLoan(const CareerState& career);
const std::string& Employer(const CareerState& career);  // whose contract he has
// The club that lent him, if he has played for it this season, too; or none.
std::string PlayedForBefore(const CareerState& career);

// Before the loan's terms are taken over; and how often he has played for his club this season.
void Park(CareerState& career, int matches);
void Restore(CareerState& career);

}  // namespace LoanContractService
