// Answers neutrally: its rules are still to come.
#include "Flow/Deals/Staff.h"

namespace GameFlow {

int64_t BrandWeekly(const Career&) {
    return 0;
}

}  // namespace GameFlow
