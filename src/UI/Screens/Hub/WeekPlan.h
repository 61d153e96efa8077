// What the hero's choice for the week gives and takes, in words.
#pragma once

#include <string>
#include <vector>

struct Career;

namespace WeekPlan {

bool HasChoice(const Career& career);     // injured or on holiday, he can only wait
std::string Brief(const Career& career);  // "+24 XP · −энергия"
// What the figures alone don't tell. Warnings ask for another choice.
struct Line {
    std::string text;
    bool warns = false;
};
std::vector<Line> Notes(Career& career);

}  // namespace WeekPlan
