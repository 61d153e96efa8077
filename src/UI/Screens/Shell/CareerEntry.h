// The way from the menu into a career: his shirt waits in the dressing room while it is opened.
// A tap goes in at once.
#pragma once

#include "UI/Screens/Page.h"

class CareerEntry : public Page {
public:
    explicit CareerEntry(int slot) : slot(slot) {}

    std::string_view Name() const override { return "career-entry"; }
    void Fill(Element& page) override;
    bool StepBack() override;

private:
    void AddRoom(Element& page);
    void AddProgress(Element& page);
    void AddFailure(Element& page);
    void Open();
    void Enter();

    const int slot;
    bool open = false, failed = false;
};
