// What the hero has gained since the player last looked: experience by where it came from,
// attributes, and his level.
#pragma once

#include <string>
#include <vector>

struct Career;

namespace Growth {

std::vector<std::string> News(Career& career);  // all that nobody has read yet
std::vector<std::string> Read(Career& career);  // the same, for the last time
void Remember(Career& career);                  // he has just been told of it elsewhere

}  // namespace Growth
