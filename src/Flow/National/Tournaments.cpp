// Answers neutrally: its rules are still to come.
#include "Flow/National/Tournaments.h"

namespace GameFlow {

std::vector<std::string> ResolveNationalTournaments(Career&, int) {
    return {};
}
void UpdateTournamentWeek(Career&) {}
void StartTournamentMatch(Career&) {}
std::string MissTournamentMatch(Career&) {
    return {};
}
std::string CatchUpNationFinals(Career&, int) {
    return {};
}
bool HasPendingNationalAward(const Career&) {
    return false;
}

}  // namespace GameFlow
