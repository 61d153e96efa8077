// Answers neutrally: its rules are still to come.
#include "Flow/National/Matches.h"

#include "Flow/News/NextMatch.h"

namespace GameFlow {

void EnsureNationalPlan(Career&) {}
void StartNationalMatch(Career&) {}
std::string NationsLeagueCatchUp(Career&, int) {
    return {};
}
bool CanStartNationsLeague(const Career&, int) {
    return false;
}
std::optional<Date> SummerNationalDate(const Career&) {
    return {};
}
bool IsNationalWindowNow(const Career&) {
    return false;
}
std::optional<NextMatch> NextNationalMatch(Career&) {
    return {};
}

}  // namespace GameFlow
