// The hero's past: what he has won, how he grew, season by season, and how it ends.
#pragma once

#include <functional>

#include "UI/Screens/Hero/CareerCharts.h"

class CareerScreen;
class Element;

class CareerTab {
public:
    void Fill(Element& body, CareerScreen& screen, const std::function<void()>& turned);

private:
    void AddMonths(Element& body, CareerScreen& screen);

    CareerCharts charts;
    bool monthsOpen = false, chaptersOpen = false;
};
