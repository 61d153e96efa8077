// Standings, scorers and cups.
#pragma once

#include "UI/Screens/Page.h"

class TablePage : public Page {
public:
    std::string_view Name() const override { return "table"; }
    void Fill(Element& page) override;
};
