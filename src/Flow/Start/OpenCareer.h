// Opening a saved career: it is brought up to date with the game and its content first.
#pragma once

struct Career;

namespace GameFlow {

// False when its creation was never finished: the wizard goes on.
bool ContinueCareer(Career& career);

}  // namespace GameFlow
