// What has no page yet can be tried in a terminal: a match to be played, and seasons of the world.
#pragma once

#include <string>

#include "Data/Content.h"

namespace Terminal {

int PlayMatch(const Content& content, const std::string& positionId, int seed);
int PlaySeasons(const Content& content, const std::string& countryId, int seasons, int seed);

}  // namespace Terminal
