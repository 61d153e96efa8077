// Over the match page while a career is open: save, set, leave.
#pragma once

#include "UI/Screens/Page.h"

class PauseSheet : public Page {
public:
    std::string_view Name() const override { return "pause"; }
    void Fill(Element& sheet) override;
    bool IsSheet() const override { return true; }

private:
    void AddSave(Element& sheet);
};
