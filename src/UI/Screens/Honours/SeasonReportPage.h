// A season is over: what it was like for the hero, his club and his league.
#pragma once

#include "Honours/SeasonReport.h"
#include "UI/Kit/BackKey.h"
#include "UI/Screens/Page.h"

class SeasonReportPage : public Page {
public:
    std::string_view Name() const override { return "season-report"; }
    void Fill(Element& page) override;
    bool StepBack() override { return BackKey::Refuse(); }

private:
    void AddVerdict(Element& body, const SeasonReport& report);
    void AddStats(Element& body, const SeasonReport::Block& block);
    void AddBlock(Element& body, const SeasonReport::Block& block);
    void AddRace(Element& body, const SeasonReport::Award& award);
    void GoOn();
};
