// Time that runs: the calendar goes from day to day until something comes up.
#pragma once

struct Career;

// It always opens at rest.
struct RunningCalendar {
    bool running = false;
    float waited = 0;      // seconds since the last day
    bool toMatch = false;  // a situation came between the button and the match
    bool ranOver = false;  // the last week, whose report stood there for a moment only
    bool isPoor = false;   // he has been warned that he can't pay the next week
};

namespace GameFlow {

bool CalendarRunning(Career& career);
void StopCalendar(Career& career, bool save);

}  // namespace GameFlow
