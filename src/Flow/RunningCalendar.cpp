#include "Flow/RunningCalendar.h"

#include <utility>

#include "Flow/Career.h"

namespace GameFlow {

bool CalendarRunning(Career& career) {
    return career.Kept<RunningCalendar>().running;
}

void StopCalendar(Career& career, bool save) {
    if (!std::exchange(career.Kept<RunningCalendar>().running, false)) return;
    if (save) career.Save();
}

}  // namespace GameFlow
