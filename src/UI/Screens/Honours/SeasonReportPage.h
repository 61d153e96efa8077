// A season is over: what he was given for it, and then what it was like for him, his club and his
// league. Years later it opens again from his history.
#pragma once

#include <optional>

#include "UI/Screens/Honours/TeamOfSeason.h"
#include "UI/Screens/Page.h"

class SeasonReportPage : public Page {
public:
    explicit SeasonReportPage(int pastSeason = 0) : pastSeason(pastSeason) {}  // 0: that has ended

    std::string_view Name() const override { return "season-report"; }
    void Fill(Element& page) override;
    bool StepBack() override;

private:
    void FillCeremony(Element& page, const SeasonReport& report);
    void ShowAward(std::optional<size_t> next);
    void FillReport(Element& page, const SeasonReport& report);
    void AddWayOn(Element& page, const SeasonReport& report);
    const SeasonRecord* Record() const;

    const int pastSeason;
    bool opened = false;
    std::optional<size_t> award;  // that is being handed over
    TeamOfSeason team;
    bool teamOpen = false;
};
