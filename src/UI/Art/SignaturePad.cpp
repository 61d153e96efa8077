#include "UI/Art/SignaturePad.h"

#include <algorithm>
#include <cmath>
#include <numbers>

constexpr float kMinStep = 4;

static float SquaredDistance(Point one, Point other) {
    const float x = one.x - other.x, y = one.y - other.y;
    return x * x + y * y;
}

std::vector<Point> SignatureService::Thin(std::span<const Point> raw, float minStep) {
    std::vector<Point> kept;
    for (const Point& point : raw)
        if (kept.empty() || SquaredDistance(point, kept.back()) >= minStep * minStep)
            kept.push_back(point);
    if (!raw.empty() && SquaredDistance(raw.back(), kept.back()) >= 1e-10f)
        kept.push_back(raw.back());
    return kept;
}

std::vector<SignaturePoint> SignatureService::ToFractions(std::span<const Point> pixels,
                                                          const Rect& area) {
    std::vector<SignaturePoint> shares;
    if (area.size().IsEmpty()) return shares;
    for (const Point& pixel : pixels)
        shares.push_back({std::clamp((pixel.x - area.x) / area.width, 0.0f, 1.0f),
                          std::clamp((pixel.y - area.y) / area.height, 0.0f, 1.0f)});
    return shares;
}

SignaturePad::SignaturePad(std::string_view classes, ElementKind kind) : Element(kind, classes) {
    On(EventKind::PointerDown, [this](Event& event) { Down(event); });
    On(EventKind::PointerMove, [this](Event& event) { Move(event); });
    On(EventKind::PointerUp, [this](Event& event) { Up(event); });
    On(EventKind::PointerCancel, [this](Event& event) { Up(event); });
    if (kind == ElementKind::Button)
        On(EventKind::Click, [this](Event& event) {
            if (event.pointerId < 0) Scrawl();
        });
}

void SignaturePad::Down(Event& event) {
    if (readOnly || pointer >= 0) return;
    pointer = event.pointerId;
    CapturePointer(pointer);
    current = {event.PointIn(*this)};
    event.Stop();
}

void SignaturePad::Move(Event& event) {
    if (event.pointerId != pointer) return;
    current.push_back(event.PointIn(*this));
    Repaint();
    event.Stop();
}

void SignaturePad::Up(Event& event) {
    if (event.pointerId != pointer) return;
    ReleasePointer(pointer);
    pointer = -1;
    const std::vector<Point> stroke = SignatureService::Thin(current, kMinStep);
    if (stroke.size() > 1)
        drawing.strokes.push_back({SignatureService::ToFractions(stroke, ContentRect())});
    current.clear();
    Repaint();
    Changed();
    event.Stop();
}

// Whoever plays by keys or by ear signs with one press.
void SignaturePad::Scrawl() {
    if (readOnly || HasInk()) return;
    constexpr int kPoints = 90, kLetters = 6;
    SignatureStroke stroke;
    for (int i = 0; i <= kPoints; ++i) {
        const float way = static_cast<float>(i) / kPoints;
        const float turn = way * kLetters * 2 * std::numbers::pi_v<float>;
        stroke.points.push_back({0.15f + 0.7f * way + 0.05f * std::cos(turn),
                                 0.55f - 0.3f * (1 - 0.8f * way) * std::sin(turn)});
    }
    drawing.strokes.push_back(std::move(stroke));
    Repaint();
    Changed();
}

void SignaturePad::Show(const SignatureDrawing& signature, float lineWidth) {
    readOnly = true;
    width = lineWidth;
    IgnorePointer();
    drawing = signature;
    Repaint();
}

void SignaturePad::SetInk(const Rgba& colour) {
    ink = colour;
    Repaint();
}

void SignaturePad::ClearStrokes() {
    drawing.strokes.clear();
    current.clear();
    Repaint();
    Changed();
}

static void Stroke(Painter& painter, std::span<const Point> points) {
    if (points.size() < 2) return;
    painter.Begin();
    painter.MoveTo(points[0].x, points[0].y);
    for (const Point& point : points.subspan(1))
        painter.LineTo(point.x, point.y);
    painter.Stroke();
}

void SignaturePad::Paint(Painter& painter, Size) {
    const Rect box = ContentRect();
    if (box.width <= 1 || box.height <= 1) return;
    painter.StrokeColour(ink);
    painter.LineWidth(width);
    painter.LineJoin(Painter::Join::Round);
    painter.LineCap(Painter::Cap::Round);
    for (const SignatureStroke& stroke : drawing.strokes) {
        std::vector<Point> points;
        for (const SignaturePoint& share : stroke.points)
            points.push_back({box.x + share.x * box.width, box.y + share.y * box.height});
        Stroke(painter, points);
    }
    Stroke(painter, current);
}
