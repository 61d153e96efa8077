#include "Match/MatchResult.h"

#include <algorithm>

int MatchMinutes::Of(int enterMinute, int leftMinute, int endMinute) {
    const int whistle = std::max(endMinute, FullTime);
    const int end = leftMinute > 0 && leftMinute < whistle ? leftMinute : whistle;
    return std::max(0, end - std::clamp(enterMinute, 0, whistle));
}
