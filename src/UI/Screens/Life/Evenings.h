// The hero's free evening of this week, and a plan that repeats one.
#pragma once

#include <optional>

#include "Life/FreeTimeService.h"

struct LifeDesk;
class Element;

class Evenings {
public:
    void Fill(Element& body, const LifeDesk& desk);
    void OpenPlan() { planOpen = true; }
    void Close() { evening.reset(); }

private:
    void AddFreeTime(Element& body, const LifeDesk& desk);
    void AddPlan(Element& body, const LifeDesk& desk);
    void AddPlanChoice(Element& body, const LifeDesk& desk);
    void AddLengths(Element& body, const LifeDesk& desk);  // they start what is chosen

    std::optional<FreeTimeActivity> evening, weekly;  // chosen, not yet taken
    int week = 0;                                     // a plan that wasn't started goes with it
    bool planOpen = false;
};

// Spends the evening now; false when it can't be.
bool SpendEvening(const LifeDesk& desk, FreeTimeActivity activity);
