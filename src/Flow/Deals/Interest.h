// Clubs that watch the hero, and what his agent makes of it.
#pragma once

#include <string>

struct Career;

namespace GameFlow {

std::string TickInterest(Career& career);  // once a week
std::string ResolveAgentTalks(Career& career);

}  // namespace GameFlow
