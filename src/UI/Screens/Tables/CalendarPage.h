// The season match by match, played and to come.
#pragma once

#include "UI/Screens/Page.h"

class CalendarPage : public Page {
public:
    std::string_view Name() const override { return "calendar"; }
    void Fill(Element& page) override;
};
