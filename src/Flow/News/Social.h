// The hero in the network: his posts, messages, polls and followers.
#pragma once

struct Career;

namespace GameFlow {

void WeeklyPolls(Career& career);

}  // namespace GameFlow
