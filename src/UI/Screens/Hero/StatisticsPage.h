// What he has done this season in one kind of competition: opened from what is written about it.
#pragma once

#include "UI/Screens/Hero/Statistics.h"
#include "UI/Screens/Page.h"

class StatisticsPage : public Page {
public:
    explicit StatisticsPage(StatScope scope) : statistics(scope) {}

    std::string_view Name() const override { return "statistics"; }
    void Fill(Element& page) override;

private:
    HeroStatistics statistics;
};
