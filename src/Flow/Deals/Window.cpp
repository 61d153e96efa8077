// Answers neutrally: its rules are still to come.
#include "Flow/Deals/Window.h"

#include "Season/CalendarService.h"

namespace GameFlow {

std::string RollTransferWindow(Career&) {
    return {};
}
void ScheduleWorldWindow(Career&, Date) {}
int WindowOfPhase(int phase) {
    return phase > CalendarService::WinterWindow ? phase - CalendarService::WinterWindow : phase;
}
bool TransferWindowOpen(const Career&) {
    return false;
}

}  // namespace GameFlow
