#include "UI/Art/CareerSeasonPlot.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "UI/Art/ClubTheme.h"

constexpr float kOvrFloor = 40, kOvrTop = 100;
constexpr float kTapReach = 8;

float CareerSeasonPlot::Chart::Least() const {
    return ovr ? kOvrFloor : 0;
}

float CareerSeasonPlot::Chart::Most() const {
    float most = ovr ? kOvrTop : 1;
    for (const CareerChartService::Point& point : points)
        for (const Series& series : {first, second})
            if (series) most = std::max(most, series(point).value_or(0));
    return most;
}

CareerSeasonPlot::CareerSeasonPlot(const Chart& chart, std::function<void(int)> select)
    : Element(ElementKind::Plain, "season-plot") {
    ToggleClass("season-plot--long", chart.points.size() > 12);
    ToggleClass("season-plot--rating", chart.ovr);
    for (size_t season = 0; season < chart.points.size(); ++season)
        Knit(chart, season);
    PickByTap(chart.points.size(), std::move(select));
}

void CareerSeasonPlot::Knit(const Chart& chart, size_t season) {
    const CareerChartService::Point& point = chart.points[season];
    const float least = chart.Least(), most = chart.Most();
    Element& year = New("season-plot__year");
    year.ToggleClass("season-plot__year--on", static_cast<int>(season) == chart.selected);
    ClubTheme::Apply(year, chart.look(point.clubId));
    for (const Series& series : {chart.first, chart.second}) {
        if (!series) continue;
        const std::optional<float> value = series(point);
        Element& column = year.New("knit");
        column.ToggleClass("knit--chalk", year.Children().size() > 1);
        column.ToggleClass("knit--unknown", !value);
        column.ToggleClass("knit--running", point.inProgress);
        const float share = (value.value_or(least) - least) / (most - least);
        column.Set(Style::Height, Percent(std::clamp(share, 0.0f, 1.0f) * 100));
    }
}

void CareerSeasonPlot::PickByTap(size_t seasons, std::function<void(int)> select) {
    struct Press {
        bool on = false;
        Point at;
    };
    const auto press = std::make_shared<Press>();
    On(EventKind::PointerDown, [this, press](Event& event) {
        *press = {event.primary, event.PointIn(*this)};
    });
    On(EventKind::PointerCancel, [press](Event&) { press->on = false; });
    On(EventKind::PointerUp, [this, press, seasons, select = std::move(select)](Event& event) {
        if (!std::exchange(press->on, false) || seasons == 0) return;
        const Point at = event.PointIn(*this);
        if (std::hypot(at.x - press->at.x, at.y - press->at.y) >= kTapReach) return;
        const float wide = std::max(1.0f, ScreenRect().width) / static_cast<float>(seasons);
        select(std::clamp(static_cast<int>(at.x / wide), 0, static_cast<int>(seasons) - 1));
    });
}
