// What the hero's choice for the week gives and takes, in words.
#pragma once

#include <string>
#include <vector>

struct Career;

namespace WeekPlan {

bool HasChoice(const Career& career);  // injured or on holiday, he can only wait
bool CostsNothing(Career& career);     // trained or rested, he begins the next week as strong
std::string Brief(Career& career);     // "+24 XP · энергия → 71%"
// What the figures alone don't tell. Warnings ask for another choice.
struct Line {
    std::string text;
    bool warns = false;
};
std::vector<Line> Notes(Career& career);

}  // namespace WeekPlan
