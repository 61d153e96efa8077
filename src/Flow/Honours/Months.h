// The player of the month, and what the contract pays for awards.
#pragma once

#include <string>

#include "Platform/Date.h"

struct Career;

namespace GameFlow {

void CloseAwardMonths(Career& career, Date today);
// What the contract pays for each award; empty when it pays nothing.
std::string PayAwardBonus(Career& career, int units);

}  // namespace GameFlow
