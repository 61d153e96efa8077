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
    const Rgba paper = CustomColour("--chart-paper");
    std::optional<Point> previous;
    for (size_t i = 0; i < points.size(); ++i) {
        const std::optional<float> value = series(points[i]);
        if (!value) {
            previous.reset();
            continue;
        }
        const bool running = points[i].inProgress;
        const bool isSelected = static_cast<int>(i) == selected;
        const Point here{scale.X(i), scale.Y(*value)};
        painter.StrokeColour(colour);
        if (previous) {
            painter.FillColour(colour.WithAlpha(running ? 0.06f : 0.14f));
            painter.Polygon(
                {{previous->x, scale.Bottom()}, *previous, here, {here.x, scale.Bottom()}});
            painter.Fill();
            Segment(painter, *previous, here, running);
        }
        painter.Circle(here, isSelected ? 3.8f : 2.4f);
        if (running) {
            painter.LineWidth(1.8f);
            painter.Stroke();
        } else {
            painter.FillColour(isSelected ? paper : colour);
            painter.Fill();
        }
        previous = here;
    }
}
