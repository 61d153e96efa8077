// Answers neutrally: its rules are still to come.
#include "Flow/Deals/Interest.h"

namespace GameFlow {

std::string TickInterest(Career&) {
    return {};
}
std::string ResolveAgentTalks(Career&) {
    return {};
}

}  // namespace GameFlow
