// The end of a career, its challenge and its achievements.
#pragma once

#include <string>

struct Career;

namespace GameFlow {

void Retire(Career& career);     // his own decision
void EndCareer(Career& career);  // whoever decided it
bool ChallengeOutcomePending(const Career& career);
bool CheckChallenge(Career& career, bool seasonBoundary);
std::string CheckAchievements(Career& career);

}  // namespace GameFlow
