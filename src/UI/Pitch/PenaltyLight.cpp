#include "UI/Pitch/PenaltyLight.h"

#include <algorithm>
#include <vector>

namespace {

// A man's shadow on the grass: `along` from his feet to his head, `across` from his middle to his
// shoulder.
class ShadowPainter {
public:
    ShadowPainter(Painter& painter, Point feet, Point lamp, float length, float width)
        : painter(painter), feet(feet), length(length), width(width) {
        const float away = std::max(Pitch::Distance(feet, lamp), 1.0f);
        way = {(feet.x - lamp.x) / away, (feet.y - lamp.y) / away};
    }

    // Into the path that has begun.
    void Add(bool armsOut) const {
        Shape({{0.42f, -0.52f},
               {0.6f, -0.66f},
               {0.75f, -1.04f},
               {0.82f, -0.98f},
               {0.87f, -0.3f},
               {0.87f, 0.3f},
               {0.82f, 0.98f},
               {0.75f, 1.04f},
               {0.6f, 0.66f},
               {0.42f, 0.52f}});
        Shape({{0.87f, -0.3f},
               {0.92f, -0.4f},
               {0.99f, -0.34f},
               {1.02f, 0},
               {0.99f, 0.34f},
               {0.92f, 0.4f},
               {0.87f, 0.3f}});
        for (const float side : {-1.0f, 1.0f}) {
            Limb({{0.02f, side * 0.8f}, {0.25f, side * 0.68f}, {0.48f, side * 0.3f}}, 0.5f);
            if (armsOut)
                Limb({{0.79f, side * 0.7f},
                      {0.83f, side * 1.5f},
                      {0.9f, side * 2},
                      {1.03f, side * 2.5f}},
                     0.46f);
            else
                Limb({{0.78f, side * 0.78f}, {0.62f, side * 1.02f}, {0.47f, side * 0.94f}}, 0.32f);
        }
    }

private:
    Point At(Point part) const {
        const float along = part.x * length, across = part.y * width;
        return {feet.x + way.x * along - way.y * across, feet.y + way.y * along + way.x * across};
    }

    // All run round the same way, so that one fill covers them evenly where they overlap.
    void Trace(std::vector<Point> corners) const {
        float area = 0;
        for (size_t i = 0; i < corners.size(); ++i) {
            const Point &one = corners[i], &next = corners[(i + 1) % corners.size()];
            area += one.x * next.y - next.x * one.y;
        }
        if (area < 0) std::reverse(corners.begin(), corners.end());
        painter.MoveTo(corners[0].x, corners[0].y);
        for (size_t i = 1; i < corners.size(); ++i)
            painter.LineTo(corners[i].x, corners[i].y);
        painter.Close();
    }
    void Shape(std::vector<Point> parts) const {
        for (Point& part : parts)
            part = At(part);
        Trace(std::move(parts));
    }
    void Limb(const std::vector<Point>& joints, float thick) const {
        for (size_t i = 0; i + 1 < joints.size(); ++i) {
            const Point from = At(joints[i]), to = At(joints[i + 1]);
            const float long_ = std::max(Pitch::Distance(from, to), 0.1f), half = thick * width / 2;
            const Point ahead{(to.x - from.x) / long_ * half, (to.y - from.y) / long_ * half};
            Trace({{from.x - ahead.x - ahead.y, from.y - ahead.y + ahead.x},
                   {to.x + ahead.x - ahead.y, to.y + ahead.y + ahead.x},
                   {to.x + ahead.x + ahead.y, to.y + ahead.y - ahead.x},
                   {from.x - ahead.x + ahead.y, from.y - ahead.y - ahead.x}});
        }
    }

    Painter& painter;
    const Point feet;
    const float length, width;
    Point way;
};

}  // namespace

void PaintPenaltyLight(const PitchBrush& brush, const PitchFrame& frame, const PitchClip& clip,
                       float second, float alpha) {
    const bool rightGoal = clip.ballStart.x > Pitch::kCentreSpot.x;
    const auto from = [&](float beforeTheLine) {
        return frame.At(
            {rightGoal ? Pitch::kLength - beforeTheLine : beforeTheLine, Pitch::kMiddle});
    };
    Painter& painter = brush.painter;
    const float metre = frame.scale;
    const Rgba night{0.008f, 0.03f, 0.047f};
    painter.FillGlow(from(8), 27 * metre, night.WithAlpha(0.04f * alpha),
                     night.WithAlpha(0.86f * alpha));
    painter.Box({0, 0, frame.size.width, frame.size.height});
    painter.Fill();
    brush.Glow(from(5), 15 * metre, {0.6f, 1, 0.8f, 0.2f * alpha});
    painter.StrokeColour({0.957f, 1, 0.973f, 0.5f * alpha});
    painter.LineWidth(1.6f);
    painter.Begin();
    brush.Markings(frame, true);
    painter.Stroke();

    const Point lamp = from(-26);
    painter.FillColour({0, 0, 0, 0.5f * alpha});
    painter.Begin();
    for (const PitchClip::Runner& man : clip.runners) {
        const float length = man.keeper ? 7.6f : 8.4f, width = man.keeper ? 1.5f : 1.1f;
        ShadowPainter(painter, frame.At(man.At(second)), lamp, length * metre, width * metre)
            .Add(man.keeper);
    }
    painter.Fill();
}
