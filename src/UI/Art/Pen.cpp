#include "UI/Art/Pen.h"

#include <cmath>
#include <cstdlib>
#include <numbers>

void Pen::Trace(const char* path) const {
    const auto number = [&path] {
        char* end = nullptr;
        const float value = std::strtof(path, &end);
        path = end;
        return value;
    };
    float x = 0, y = 0;
    const auto point = [&] {
        x = number();
        y = number();
        return At(x, y);
    };
    painter.Begin();
    while (const char step = *path) {
        ++path;
        if (step == 'M') {
            const Point to = point();
            painter.MoveTo(to.x, to.y);
        } else if (step == 'L' || step == 'H' || step == 'V') {
            if (step != 'V') x = number();
            if (step != 'H') y = number();
            const Point to = At(x, y);
            painter.LineTo(to.x, to.y);
        } else if (step == 'Q') {
            const Point control = point(), to = point();
            painter.QuadTo(control.x, control.y, to.x, to.y);
        } else if (step == 'C') {
            const Point first = point(), second = point(), to = point();
            painter.CurveTo(first.x, first.y, second.x, second.y, to.x, to.y);
        } else if (step == 'Z') {
            painter.Close();
        }
    }
}

void Pen::Trace(const std::vector<Point>& corners) const {
    std::vector<Point> points;
    for (const Point& each : corners)
        points.push_back(At(each.x, each.y));
    painter.Polygon(points);
}

void Pen::Disc(const Rgba& colour, Point centre, float radius) const {
    painter.FillColour(colour);
    painter.Circle(At(centre.x, centre.y), radius * unit);
    painter.Fill();
}

Point Around(Point centre, float radius, float degrees) {
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    return {centre.x + radius * std::cos(angle), centre.y + radius * std::sin(angle)};
}

std::vector<Point> Ring(Point centre, float radius, int corners) {
    std::vector<Point> points;
    for (int i = 0; i < corners; ++i)
        points.push_back(
            Around(centre, radius, 360 * static_cast<float>(i) / static_cast<float>(corners) - 90));
    return points;
}

std::vector<Point> StarRing(Point centre, float tip, float notch, int tips) {
    std::vector<Point> corners;
    for (int i = 0; i < 2 * tips; ++i)
        corners.push_back(Around(centre, i % 2 == 0 ? tip : notch,
                                 180.0f / static_cast<float>(tips) * static_cast<float>(i) - 90));
    return corners;
}
