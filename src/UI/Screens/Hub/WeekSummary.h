// What the last week brought: the match, the money, trust, the national team, and all else.
#pragma once

#include "UI/Screens/Page.h"

class WeekSummary : public Page {
public:
    std::string_view Name() const override { return "week"; }
    void Fill(Element& sheet) override;
    bool IsSheet() const override { return true; }

private:
    bool all = false;
};
