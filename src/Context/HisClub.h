// Whose footballer the hero is: the club that he plays for may have borrowed him.
#pragma once

#include <string>
#include <string_view>

struct CareerState;

namespace LoanContractService {

bool OnLoan(const CareerState& career);
const std::string& Employer(const CareerState& career);              // whose contract he has
bool IsHisClub(const CareerState& career, std::string_view clubId);  // or has lent him out
bool LeavesInSummer(const CareerState& career);  // lent to his club, or promised to another

}  // namespace LoanContractService
