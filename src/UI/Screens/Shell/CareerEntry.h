// The way from the menu into a career: it is opened behind this picture.
#pragma once

#include "UI/Screens/Page.h"

class CareerEntry : public Page {
public:
    explicit CareerEntry(int slot) : slot(slot) {}

    std::string_view Name() const override { return "career-entry"; }
    void Fill(Element& page) override;
    bool StepBack() override { return true; }

private:
    void Open();

    const int slot;
};
