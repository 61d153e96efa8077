// How a program uses all that the game offers whoever wants to play better.
#pragma once

struct Career;

namespace Ambition {

// False while he saves his experience for a skill. Who doesn't know the best learns the cheapest.
bool LiveWeek(Career& career, bool knowsBestSkills);

}  // namespace Ambition
