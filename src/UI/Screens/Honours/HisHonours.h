// What the hero has won: in one season, or counted over his whole career.
#pragma once

#include <string>
#include <vector>

#include "Records/SeasonReport.h"

struct Career;
struct SeasonRecord;

struct Honour {
    int place;  // the greatest have the lowest
    TrophyKind kind;
    std::string name;  // "чемпион"
    int count = 0;
    std::string club = {};      // of a trophy that he won before he moved
    std::string winnerId = {};  // that club or his country, where it isn't the season's club

    std::string Counted() const { return name + " ×" + std::to_string(count); }
};
// Only those that he has won, the greatest first.
std::vector<Honour> HonoursOf(const Career& career);
std::vector<Honour> HonoursOf(const Career& career, const SeasonRecord& season);
std::string WithoutHonours(const Career& career);  // in their place
