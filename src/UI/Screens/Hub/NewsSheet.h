// What the papers write this week, the closest to the hero first.
#pragma once

#include "UI/Screens/Page.h"

class NewsSheet : public Page {
public:
    std::string_view Name() const override { return "news"; }
    void Fill(Element& sheet) override;
    bool IsSheet() const override { return true; }
};
