// The ceremony of the golden ball.
#pragma once

struct Career;

namespace GameFlow {

void CloseBallonDorCeremony(Career& career);  // he has it in his hands

}  // namespace GameFlow
