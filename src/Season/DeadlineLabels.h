// The days that are left: of the transfer window and of the hero's contract. Nothing to show is an
// empty text.
#pragma once

#include <string>

#include "Platform/Date.h"

struct CareerState;

namespace DeadlineLabels {

int WindowDaysLeft(Date today);  // -1 while no window is open
std::string Window(Date today);

int ContractDaysLeft(const CareerState* career, Date today);  // -1 when more than 30 remain
std::string Contract(const CareerState* career, Date today);

}  // namespace DeadlineLabels
