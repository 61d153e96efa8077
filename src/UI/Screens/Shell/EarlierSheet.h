// The versions of a career that gave way to another one: each can come back.
#pragma once

#include "UI/Screens/Page.h"

class EarlierSheet : public Page {
public:
    explicit EarlierSheet(int slot) : slot(slot) {}

    std::string_view Name() const override { return "earlier"; }
    void Fill(Element& sheet) override;
    bool IsSheet() const override { return true; }
    bool StepBack() override;

private:
    void BringBack(const std::string& path);

    const int slot;
    bool waits = false;  // for the device's storage
};
