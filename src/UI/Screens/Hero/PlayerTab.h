// The hero as he is now: his honours, his figures, and the way that brought him here.
#pragma once

#include <functional>

#include "UI/Screens/Hero/Statistics.h"

class Desk;
class Element;

class PlayerTab {
public:
    // `toCareer` turns to all that he has done.
    void Fill(Element& body, const Desk& desk, const std::function<void()>& toCareer);
    bool StepBack() { return statistics.StepBack(); }

private:
    HeroStatistics statistics;
};
