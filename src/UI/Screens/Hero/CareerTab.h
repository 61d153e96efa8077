// The hero's past: what he has won, how he grew, season by season, and how it ends.
#pragma once

#include "UI/Screens/Hero/CareerCharts.h"

class CareerScreen;
class Desk;
class Element;

class CareerTab {
public:
    void Fill(Element& body, const Desk& desk);

private:
    void AddMonths(Element& body, CareerScreen& screen);

    CareerCharts charts;
    bool monthsOpen = false, chaptersOpen = false;
};
