// A career as it was knitted: a column a season, in the wool of the club that he played for. A tap
// picks the nearest season.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "Data/ClubIdentity.h"
#include "Honours/CareerChartService.h"
#include "Platform/Toolkit/Element.h"

class CareerSeasonPlot : public Element {
public:
    using Points = std::vector<CareerChartService::Point>;
    // None where nobody knows the value.
    using Series = std::function<std::optional<float>(const CareerChartService::Point&)>;

    struct Chart {
        Points points;
        Series first;
        Series second = nullptr;  // beside the first, in chalk
        int selected = 0;
        bool ovr = false;  // a rating is shown from 40 to 100, everything else from nothing
        std::function<ClubIdentity(const std::string& clubId)> look;

        float Least() const;
        float Most() const;
    };
    CareerSeasonPlot(const Chart& chart, std::function<void(int season)> select);

private:
    void Knit(const Chart& chart, size_t season);
    void PickByTap(size_t seasons, std::function<void(int season)> select);
};
