// What clubs offer him, one ticket each.
#pragma once

#include "UI/Screens/Page.h"

class OffersPage : public Page {
public:
    std::string_view Name() const override { return "offers"; }
    void Fill(Element& page) override;
};
