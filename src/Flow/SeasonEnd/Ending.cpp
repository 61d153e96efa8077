// Answers neutrally: its rules are still to come.
#include "Flow/SeasonEnd/Ending.h"

namespace GameFlow {

void Retire(Career&) {}
bool ChallengeOutcomePending(const Career&) {
    return false;
}
bool CheckChallenge(Career&, bool) {
    return false;
}
std::string CheckAchievements(Career&) {
    return {};
}

}  // namespace GameFlow
