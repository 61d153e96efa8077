// The hero's life beside football: how he lives, how he is, what waits for his answer, and what he
// does with his free evening.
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
    void AddNews(Element& body);
    void AddMoment(Element& body);
    void AddStory(Element& body);
    void AddFreeTime(Element& body);
    void AddPlan(Element& body);
    void AddPlanChoice(Element& body);
    void Spend(FreeTimeActivity activity);

    std::optional<FreeTimeActivity> evening, weekly;  // chosen, not yet taken
    int momentAnswer = 0, storyAnswer = 0;            // the same
    bool planOpen = false;
};
