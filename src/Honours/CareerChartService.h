// A career season by season, as its charts show it.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct CareerState;
struct PlayerState;

namespace CareerChartService {

struct Point {
    int season = 0, age = 0;
    std::string clubId;
    int ovr = 0;
    bool ovrKnown = false;
    int goals = 0, assists = 0, matches = 0;
    int64_t value = 0;
    bool valueKnown = false;
    int reputation = 0;
    bool inProgress = false;  // the running season
};
// The oldest first; of the running season with what he is today.
std::vector<Point> Series(const CareerState& career, const PlayerState& player, int ovr,
                          int64_t value);

}  // namespace CareerChartService
