#include "UI/Art/CareerSeasonPlot.h"

#include <algorithm>
#include <cmath>

#include "Platform/Rounding.h"
#include "UI/Art/Colours.h"

constexpr float kInset = 8;
constexpr float kOvrFloor = 40;
constexpr float kTapReach = 8;

// Where seasons and values lie on the element.
struct CareerSeasonPlot::Scale {
    float width, height, least, most;
    size_t count;

    float X(size_t index) const {
        if (count < 2) return kInset + width / 2;
        return kInset + width * static_cast<float>(index) / static_cast<float>(count - 1);
    }
    float Y(float value) const {
        const float share = (value - least) / std::max(1e-9f, most - least);
        return kInset + (1 - std::clamp(share, 0.0f, 1.0f)) * height;
    }
    float Bottom() const { return kInset + height; }
};

CareerSeasonPlot::CareerSeasonPlot(Points seasons, Series firstSeries, Series secondSeries,
                                   int selectedSeason, bool isOvr, std::function<void(int)> select)
    : Element(ElementKind::Plain, "season-plot"),
      points(std::move(seasons)),
      first(std::move(firstSeries)),
      second(std::move(secondSeries)),
      selected(selectedSeason),
      ovr(isOvr) {
    struct Press {
        bool on = false;
        Point at;
    };
    const auto press = std::make_shared<Press>();
    On(EventKind::PointerDown, [this, press](Event& event) {
        *press = {event.primary, event.PointIn(*this)};
    });
    On(EventKind::PointerCancel, [press](Event&) { press->on = false; });
    On(EventKind::PointerUp, [this, press, select = std::move(select)](Event& event) {
        if (!std::exchange(press->on, false) || points.empty()) return;
        const Point at = event.PointIn(*this);
        if (std::hypot(at.x - press->at.x, at.y - press->at.y) >= kTapReach) return;
        const float width = std::max(1.0f, ScreenRect().width - 2 * kInset);
        const float share = std::clamp((at.x - kInset) / width, 0.0f, 1.0f);
        select(RoundToInt(share * static_cast<float>(points.size() - 1)));
    });
}

void CareerSeasonPlot::Paint(Painter& painter, Size size) {
    Scale scale{size.width - 2 * kInset, size.height - 2 * kInset, ovr ? kOvrFloor : 0,
                ovr ? 100.0f : 1.0f, points.size()};
    if (scale.width <= 0 || scale.height <= 0) return;
    for (const CareerChartService::Point& point : points) {
        scale.most = std::max(scale.most, first(point).value_or(0));
        if (second) scale.most = std::max(scale.most, second(point).value_or(0));
    }
    painter.StrokeColour(CustomColour("--chart-grid"));
    painter.LineWidth(1);
    for (float part : {0.0f, 0.5f, 1.0f}) {
        const float y = kInset + scale.height * part;
        painter.Line({kInset, y}, {kInset + scale.width, y});
    }
    const float marked = scale.X(static_cast<size_t>(selected));
    painter.Line({marked, kInset - 4}, {marked, scale.Bottom() + 4});
    DrawSeries(painter, first, CustomColour("--chart-line"), scale);
    if (second) DrawSeries(painter, second, CustomColour("--chart-other"), scale);
}

// A season that still runs is drawn with dashes.
static void Segment(Painter& painter, Point from, Point to, bool dashed) {
    painter.LineWidth(1.7f);
    if (!dashed) return painter.Line(from, to);
    const auto at = [&](int eighth) {
        const float share = static_cast<float>(eighth) / 8;
        return Point{from.x + (to.x - from.x) * share, from.y + (to.y - from.y) * share};
    };
    for (int eighth = 0; eighth < 8; eighth += 2)
        painter.Line(at(eighth), at(eighth + 1));
}

void CareerSeasonPlot::DrawSeries(Painter& painter, const Series& series, const Rgba& colour,
                                  const Scale& scale) const {
    std::vector<std::optional<Point>> places;
    for (size_t i = 0; i < points.size(); ++i) {
        const std::optional<float> value = series(points[i]);
        places.push_back(value ? std::optional(Point{scale.X(i), scale.Y(*value)}) : std::nullopt);
    }
    painter.StrokeColour(colour);
    for (size_t i = 1; i < places.size(); ++i) {
        const std::optional<Point>&from = places[i - 1], &to = places[i];
        if (!from || !to) continue;  // a season without a value parts the line
        painter.FillColour(colour.WithAlpha(points[i].inProgress ? 0.06f : 0.14f));
        painter.Polygon({{from->x, scale.Bottom()}, *from, *to, {to->x, scale.Bottom()}});
        painter.Fill();
        Segment(painter, *from, *to, points[i].inProgress);
    }
    DrawDots(painter, places, colour);
}

// The selected season's is larger, that of a season that still runs is a ring.
void CareerSeasonPlot::DrawDots(Painter& painter, const std::vector<std::optional<Point>>& places,
                                const Rgba& colour) const {
    const Rgba paper = CustomColour("--chart-paper");
    painter.LineWidth(1.8f);
    for (size_t i = 0; i < places.size(); ++i) {
        if (!places[i]) continue;
        const bool isSelected = static_cast<int>(i) == selected;
        painter.Circle(*places[i], isSelected ? 3.8f : 2.4f);
        painter.FillColour(isSelected ? paper : colour);
        points[i].inProgress ? painter.Stroke() : painter.Fill();
    }
}
