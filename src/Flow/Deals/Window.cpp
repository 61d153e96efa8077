// Answers neutrally: its rules are still to come.
#include "Flow/Deals/Window.h"

namespace GameFlow {

std::string RollTransferWindow(Career&) {
    return {};
}
void ScheduleWorldWindow(Career&, Date) {}
bool TransferWindowOpen(const Career&) {
    return false;
}

}  // namespace GameFlow
