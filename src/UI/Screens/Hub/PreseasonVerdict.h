// Who starts the first match of the league: told once, in the last week of the camp. It comes back
// until he has read it.
#pragma once

#include "UI/Screens/Page.h"

class PreseasonVerdict : public Page {
public:
    // When the coach has decided and nothing else waits.
    static void OpenOnce(CareerScreen& screen);

    std::string_view Name() const override { return "preseason-verdict"; }
    void Fill(Element& sheet) override;
    bool StepBack() override;
    bool IsSheet() const override { return true; }
};
