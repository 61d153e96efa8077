// The season match by match, played and to come: of his club, and of his country.
#pragma once

#include "UI/Screens/Page.h"

class CalendarPage : public Page {
public:
    enum class Side { Club, National };
    explicit CalendarPage(Side side = Side::Club) : side(side) {}

    std::string_view Name() const override { return "calendar"; }
    void Fill(Element& page) override;

private:
    Side side;
};
