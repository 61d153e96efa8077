// The proudest weeks of a career: his country calls him, he plays for it, he leads it. The hub and
// the week's summary open with them.
#pragma once

struct Career;
struct ReportLine;
class CareerScreen;
class Element;

const ReportLine* MilestoneOf(const Career& career);  // of last week, or none
void AddMilestone(Element& parent, CareerScreen& screen);
