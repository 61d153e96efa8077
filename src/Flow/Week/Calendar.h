// The day calendar: between two weeks the career moves a day at a time toward the next match or
// decision. The Play button runs it, stops it, or starts what is due.
#pragma once

#include <string>

#include "Platform/Date.h"

struct Career;

namespace GameFlow {

bool CalendarFast();  // his wish, for every career
void ToggleCalendarSpeed();
void Tick(Career& career, float seconds);  // on every frame
void AdvanceCalendarDay(Career& career);

void CalendarAction(Career& career);  // the Play button
bool GoesOnToMatch(Career& career);   // he was on his way when a situation came up; asked once
// Whoever left a match comes back into it before anything else; false when there was none, or when
// an update has taken it away.
bool ResumeMatch(Career& career);
std::string CalendarStatus(Career& career);
Date CalendarTarget(Career& career);
bool CalendarCanPlay(Career& career);  // today is his match day

}  // namespace GameFlow
