// A week without a match of his.
#pragma once

struct Career;
struct WeekEnd;

namespace GameFlow {

WeekEnd SpendEmptyWeek(Career& career);  // and tells what it was

}  // namespace GameFlow
