// Who starts the first match of the league: told once, in the last week of the camp.
#pragma once

#include "UI/Screens/Page.h"

class PreseasonVerdict : public Page {
public:
    // When the coach has decided and nothing else waits.
    static void OpenOnce(CareerScreen& screen);

    std::string_view Name() const override { return "preseason-verdict"; }
    void Fill(Element& sheet) override;
    bool IsSheet() const override { return true; }
};
