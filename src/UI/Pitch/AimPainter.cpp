#include "UI/Pitch/AimPainter.h"
#include "UI/Art/Colours.h"

#include <array>
#include <cmath>

namespace {

constexpr Rgba kShadow{0.024f, 0.078f, 0.06f};
constexpr int kParts = 24;

// From the man's rim to the aim, bent as the ball will fly.
std::array<Point, kParts + 1> WayOf(const PitchFrame& frame, const OptionAim& aim) {
    constexpr float kRim = 17;  // pixels
    const Point end = aim.End();
    const float length = std::max(Pitch::Distance(aim.from, end), 0.1f);
    const Point aside{-(end.y - aim.from.y) / length, (end.x - aim.from.x) / length};
    const float begins = std::min(kRim / frame.scale / length, 0.5f);
    std::array<Point, kParts + 1> way;
    for (int i = 0; i <= kParts; ++i) {
        const float share = begins + (1 - begins) * static_cast<float>(i) / kParts;
        const float bend = 4 * share * (1 - share) * aim.curve;
        const Point straight = Pitch::Between(aim.from, end, share);
        way[static_cast<size_t>(i)] =
            frame.At({straight.x + aside.x * bend, straight.y + aside.y * bend});
    }
    return way;
}

}  // namespace

void PaintAim(const PitchBrush& brush, const PitchFrame& frame, const OptionAim& aim, float alpha) {
    constexpr float kRing = 21;
    if (aim.kind == OptionAim::Stand)
        return brush.Ring(frame.At(aim.from), kRing, Colours::Chalk.WithAlpha(alpha), 2.4f);
    const std::array way = WayOf(frame, aim);
    const Point tip = way.back(), before = way[kParts - 3];
    const float angle = std::atan2(tip.y - before.y, tip.x - before.x);
    const bool runs = aim.kind == OptionAim::Run || aim.kind == OptionAim::Dribble;
    Painter& painter = brush.painter;
    const auto trace = [&](bool dashed) {
        painter.Begin();
        painter.MoveTo(way[0].x, way[0].y);
        for (size_t i = 1; i < way.size(); ++i)
            dashed&& i % 3 == 0 ? painter.MoveTo(way[i].x, way[i].y)
                                : painter.LineTo(way[i].x, way[i].y);
        constexpr float kHead = 10, kOpens = 0.5f;
        for (const float side : {-kOpens, kOpens}) {
            painter.MoveTo(tip.x, tip.y);
            painter.LineTo(tip.x - kHead * std::cos(angle + side),
                           tip.y - kHead * std::sin(angle + side));
        }
        painter.Stroke();
    };
    painter.StrokeColour(kShadow.WithAlpha(0.5f * alpha));
    painter.LineWidth(5);
    trace(false);
    painter.StrokeColour(Colours::Chalk.WithAlpha(alpha));
    painter.LineWidth(2.5f);
    trace(runs);
}
