// Answers neutrally: its rules are still to come.
#include "Flow/SeasonEnd/Months.h"

namespace GameFlow {

void SimulateMonthlyLeagueRound(Career&, LeagueState&, Date) {}
std::string CloseAwardMonths(Career&, Date) {
    return {};
}
bool HasPendingBallonDor(const Career&) {
    return false;
}

}  // namespace GameFlow
