// A line chart of a career, a point a season. A tap picks the nearest season.
#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "Honours/CareerChartService.h"
#include "Platform/Toolkit/Element.h"

class CareerSeasonPlot : public Element {
public:
    using Points = std::vector<CareerChartService::Point>;
    // None where a season has no value: the line breaks there.
    using Series = std::function<std::optional<float>(const CareerChartService::Point&)>;

    // `second` may be empty. A rating is shown from 40 to 100, everything else from nothing.
    CareerSeasonPlot(Points points, Series first, Series second, int selected, bool ovr,
                     std::function<void(int season)> select);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }

private:
    struct Scale;
    void DrawSeries(Painter& painter, const Series& series, const Rgba& colour,
                    const Scale& scale) const;
    void DrawDots(Painter& painter, const std::vector<std::optional<Point>>& places,
                  const Rgba& colour) const;

    const Points points;
    const Series first, second;
    const int selected;
    const bool ovr;
};
