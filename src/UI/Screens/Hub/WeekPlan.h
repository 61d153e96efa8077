// What the hero's choice for the week gives and takes, in words.
#pragma once

#include <string>
#include <vector>

struct Career;

namespace WeekPlan {

std::string Brief(const Career& career);  // "+24 XP · −энергия"
// What the figures alone don't tell. Warnings ask for another choice.
struct Line {
    std::string text;
    bool warns = false;
};
std::vector<Line> Notes(Career& career);

}  // namespace WeekPlan
