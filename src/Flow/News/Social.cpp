// Answers neutrally: its rules are still to come.
#include "Flow/News/Social.h"

namespace GameFlow {

void WeeklyPolls(Career&) {}

}  // namespace GameFlow
