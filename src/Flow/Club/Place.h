// The hero's place in the side: the one that he has this week, and the one that he was promised.
#pragma once

#include <string>

struct Career;
enum class DemandVerdict;

namespace GameFlow {

void RefreshSquadRole(Career& career);  // after his energy, morale or level has changed

std::string JudgePromise(Career& career, bool seasonEnd, DemandVerdict tasks);
void ResolvePromiseBreach(Career& career, bool leave);

}  // namespace GameFlow
