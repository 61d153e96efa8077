// The hero's side of a transfer window, and the window of the world around him.
#pragma once

#include <string>

#include "Platform/Date.h"

struct Career;

namespace GameFlow {

std::string RollTransferWindow(Career& career);  // once in each phase of a window
void ScheduleWorldWindow(Career& career, Date from);
// Of a phase: each window is one, and its last week another.
int WindowOfPhase(int phase);
bool TransferWindowOpen(const Career& career);

}  // namespace GameFlow
