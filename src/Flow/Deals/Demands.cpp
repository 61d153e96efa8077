// Answers neutrally: its rules are still to come.
#include "Flow/Deals/Demands.h"

namespace GameFlow {

std::string RollDemandSet(Career&) {
    return {};
}
std::string RecordDemandMatch(Career&, const MatchInPlay&, const MatchResult&) {
    return {};
}

}  // namespace GameFlow
