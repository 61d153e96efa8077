// Lives weeks of an open career at once. The engine plays his matches, with a program's choices;
// it stops wherever the player has to answer. The line tells how it went.
#pragma once

#include <string>

struct Career;

namespace FastForward {

std::string Weeks(Career& career, int weeks);  // 1 to 60
std::string ToSeasonEnd(Career& career);

}  // namespace FastForward
