// What the last week has brought the hero: experience by where it came from, attributes, and his
// level.
#pragma once

#include <string>
#include <vector>

struct Career;

namespace Growth {

std::vector<std::string> News(Career& career);  // as long as nobody has read it
void Remember(Career& career);                  // the player knows it now

}  // namespace Growth
