// A loan: the contract with the parent club rests, and comes back whole.
#pragma once

#include <string>
#include <string_view>

struct CareerState;

namespace LoanContractService {

bool OnLoan(const CareerState& career);
const std::string& Employer(const CareerState& career);  // whose contract he has
bool IsHisClub(const CareerState& career, std::string_view clubId);  // or has lent him out
bool LeavesInSummer(const CareerState& career);  // lent to his club, or promised to another

void Park(CareerState& career);  // before the loan's terms are taken over
void Restore(CareerState& career);

}  // namespace LoanContractService
