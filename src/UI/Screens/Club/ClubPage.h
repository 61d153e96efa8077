// The club he plays for, and what it thinks of him.
#pragma once

#include "UI/Screens/Page.h"

class ClubPage : public Page {
public:
    std::string_view Name() const override { return "club"; }
    void Fill(Element& page) override;
};
