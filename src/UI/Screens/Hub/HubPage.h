// The week: the next match, the place in the squad, and what there is to decide.
#pragma once

#include "UI/Screens/Page.h"

class HubPage : public Page {
public:
    std::string_view Name() const override { return "match"; }
    void Fill(Element& page) override;
};
