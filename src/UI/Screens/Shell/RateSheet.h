// Would he rate the game? Five stars, and the reason why it asks now.
#pragma once

#include "Flow/RateHints.h"
#include "UI/Screens/Page.h"

class RateSheet : public Page {
public:
    explicit RateSheet(RateHintReason reason) : reason(reason) {}

    std::string_view Name() const override { return "rate"; }
    void Fill(Element& sheet) override;
    bool IsSheet() const override { return true; }
    bool StepBack() override;  // later

private:
    RateHintReason reason;
};
