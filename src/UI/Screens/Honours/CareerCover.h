// The cover of a finished career: his shirt on its last peg, with his boots beside it.
#pragma once

#include <string>

class Element;
struct Career;
struct FinishedCareer;

void AddCareerCover(Element& body, const Career& career, const FinishedCareer& summary);
// Caps with his goals: "88 (31)".
std::string NationalFigure(const FinishedCareer& career);
