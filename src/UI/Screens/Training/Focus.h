// The one attribute that the hero works on every week, beside what he buys.
#pragma once

#include "UI/Screens/Page.h"
#include "UI/Screens/Training/Gym.h"

void AddFocus(Element& body, const Gym& gym);
void AddTrainer(Element& body, const Gym& gym);  // whom he could hire, while he has none

// Chooses it.
class FocusPicker : public Page {
public:
    explicit FocusPicker(Gym gym) : gym(std::move(gym)) {}

    std::string_view Name() const override { return "focus"; }
    void Fill(Element& sheet) override;
    bool IsSheet() const override { return true; }

private:
    void Choose(int focus);

    const Gym gym;
};
