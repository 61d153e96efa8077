// The people who work for the hero: agent, marketer, personal coach.
#pragma once

#include <cstdint>

struct Career;

namespace GameFlow {

int64_t BrandWeekly(const Career& career);  // what his sponsors pay a week, before tax

}  // namespace GameFlow
