// Tells developers where the time of a week goes. While it is off a mark costs nothing.
#pragma once

#include <string>

namespace WeekTimer {

extern bool On;

void Mark(const char* segment);  // ends the one before
void Stop();
void Reset();
std::string Report();  // a line a segment, in milliseconds, the longest first

}  // namespace WeekTimer
