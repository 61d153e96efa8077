// The hero's life beside football: how he lives, how he is, and what he does with his free evening.
#pragma once

#include <optional>

#include "Life/FreeTimeService.h"
#include "UI/Screens/Page.h"

class LifePage : public Page {
public:
    std::string_view Name() const override { return "life"; }
    void Fill(Element& page) override;

private:
    void AddHome(Element& body);
    void AddState(Element& body);
    void AddFreeTime(Element& body);
    void AddPlan(Element& body);
    void AddPlanChoice(Element& body);
    void Spend(FreeTimeActivity activity);

    std::optional<FreeTimeActivity> evening, weekly;  // chosen, not yet taken
    bool planOpen = false;
};
