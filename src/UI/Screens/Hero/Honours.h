// What the hero has won, counted over his whole career.
#pragma once

#include <string>
#include <vector>

#include "Records/SeasonReport.h"

struct Career;

struct Honour {
    TrophyKind kind;
    std::string name;  // "чемпион"
    int count = 0;

    std::string Counted() const { return name + " ×" + std::to_string(count); }
};
std::vector<Honour> HonoursOf(const Career& career);  // the greatest first; none that he lacks
