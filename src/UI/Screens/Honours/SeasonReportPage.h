// A season is over: what it was like for him, his club and his league.
#pragma once

#include "UI/Screens/Page.h"

class SeasonReportPage : public Page {
public:
    std::string_view Name() const override { return "season-report"; }
    void Fill(Element& page) override;
};
