// What coach, team and fans think of him, and why.
#pragma once

#include "UI/Screens/Page.h"

class TrustPage : public Page {
public:
    std::string_view Name() const override { return "trust"; }
    void Fill(Element& page) override;
};
