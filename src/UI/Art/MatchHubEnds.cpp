#include "UI/Art/MatchHubEnds.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "Platform/Random.h"
#include "UI/Art/Colours.h"

using Colours::Mix;

namespace {

constexpr Rgba kNight = Colours::Hex(0x0A0E11), kWhite{1, 1, 1};

Rgba Dark(const Rgba& colour, float share) {
    return Mix(colour, {0, 0, 0}, share);
}

// ---- The bank ----

// One row of it, sorted by what is drawn alike.
struct Row {
    static constexpr int kLights = 3;
    using Places = std::vector<Point>;
    std::array<std::array<Places, kLights>, 2> shirts;  // of both clubs
    std::array<Places, kLights> others, heads;
    std::array<std::vector<Shapes::Figure>, 2> arms;
};

// The flares light the middle rows; between the two ends it stays dark.
int LightAt(const Shapes& on, Point place) {
    const float rows = std::max(0.0f, 1 - std::abs(place.y - 0.8f) / 0.5f);
    const float seam = 0.5f + (0.55f - place.y) * 0.17f * on.size.height / on.size.width;
    const float ends = std::min(1.0f, std::abs(place.x - seam) * on.size.width / 70);
    return std::min(Row::kLights - 1, static_cast<int>(rows * ends * Row::kLights));
}

Row Fill(const Shapes& on, float y, float head, Random& random) {
    Row row;
    const auto share = [&random](float range) {
        return (static_cast<float>(random.NextDouble()) - 0.5f) * range;
    };
    const float width = on.size.width, height = on.size.height;
    for (float x = share(3 * head); x < width + head; x += 2.55f * head) {
        const Point place{(x + share(head)) / width, (y + share(0.9f * head)) / height};
        const size_t end = place.x < 0.5f ? 0 : 1;
        const auto light = static_cast<size_t>(LightAt(on, place));
        const Point chest{place.x, place.y + 1.9f * head / height};
        const bool wearsShirt = random.Happens(0.75);
        (wearsShirt ? row.shirts[end][light] : row.others[light]).push_back(chest);
        row.heads[light].push_back(place);
        if (!wearsShirt || !random.Happens(0.45)) continue;
        for (const float side : {-1.0f, 1.0f})
            row.arms[end].push_back(
                {{place.x + side * head / width, place.y + 1.3f * head / height},
                 {place.x + side * 1.3f * head / width, place.y - 1.4f * head / height}});
    }
    return row;
}

void DrawRow(const Shapes& on, const Row& row, float head, const MatchHubEnds& ends) {
    constexpr float kShade[Row::kLights] = {0.7f, 0.4f, 0.1f};
    const Rgba clubs[] = {ends.left, ends.right};
    for (size_t light = 0; light < Row::kLights; ++light) {
        const float shade = kShade[light];
        for (size_t end = 0; end < 2; ++end)
            on.Discs(Dark(clubs[end], shade), row.shirts[end][light], 1.4f * head);
        on.Discs(Dark(Colours::Hex(0x7C8790), 0.3f + 0.7f * shade), row.others[light], 1.4f * head);
    }
    for (size_t end = 0; end < 2; ++end)
        on.Lines(Dark(clubs[end], 0.45f), 0.6f * head, row.arms[end]);
    for (size_t light = 0; light < Row::kLights; ++light)
        on.Discs(Dark(Colours::Hex(0xB98A6C), 0.25f + 0.7f * kShade[light]), row.heads[light],
                 0.82f * head);
}

// Smoke in the colours of both ends; what is bright here seems to shine.
void DrawSmoke(const Shapes& on, const MatchHubEnds& ends, Random& random) {
    const auto part = [&random] { return static_cast<float>(random.NextDouble()); };
    for (const bool right : {false, true})
        for (int puff = 0; puff < 7; ++puff) {
            const float x = part() * 0.46f - 0.04f, y = 0.95f - part() * 0.85f;
            const float radius = (44 + part() * 70) * (1.2f - y) * on.size.height / 190;
            on.Glow(Mix(right ? ends.right : ends.left, kWhite, 0.1f).WithAlpha(0.38f),
                    {right ? 1 - x : x, y}, radius);
        }
}

// ---- The front row ----

void DrawScarf(const Shapes& on, Point middle, float length, const Rgba& club) {
    constexpr int kStripes = 7;
    const float width = on.size.width, height = on.size.height, step = length / kStripes;
    const auto at = [&](int stripe, float down) {
        const float sag = 3.4f * std::sin(3.14159f * static_cast<float>(stripe) / kStripes);
        return Point{middle.x + (static_cast<float>(stripe) - kStripes / 2.0f) * step / width,
                     middle.y + (down + sag) / height};
    };
    std::vector<Shapes::Figure> own, pale;
    for (int stripe = 0; stripe < kStripes; ++stripe)
        (stripe % 2 == 0 ? own : pale)
            .push_back({at(stripe, -6), at(stripe + 1, -6), at(stripe + 1, 6), at(stripe, 6)});
    on.Figures(club, own);
    on.Figures(Colours::Chalk, pale);
    std::vector<Shapes::Figure> fringe;
    for (const int end : {0, kStripes})
        for (float down = -5; down <= 5; down += 2) {
            const Point from = at(end, down);
            fringe.push_back({from, {from.x + (end == 0 ? -5 : 5) / width, from.y + 1 / height}});
        }
    on.Lines(Colours::Chalk, 1.1f, fringe);
}

// Dark against the flares, both arms up.
void DrawSupporter(const Shapes& on, Point head, float size, const Rgba& club, bool holdsScarf) {
    const float width = on.size.width, height = on.size.height;
    const float reach = holdsScarf ? 2.1f : 1.5f, up = holdsScarf ? 2.3f : 1.9f;
    const auto at = [&](float x, float y) {
        return Point{head.x + x * size / width, head.y + y * size / height};
    };
    const Rgba shadow = Dark(club, 0.86f);
    on.painter.LineCap(Painter::Cap::Round);
    on.painter.StrokeColour(shadow);
    on.painter.LineWidth(0.78f * size);
    on.painter.Begin();
    for (const float side : {-1.0f, 1.0f}) {
        const Point shoulder = on.At(at(side * 1.2f, 1.6f)), hand = on.At(at(side * reach, -up));
        const Point elbow = on.At(at(side * (reach + 0.4f), 0));
        on.painter.MoveTo(shoulder.x, shoulder.y);
        on.painter.QuadTo(elbow.x, elbow.y, hand.x, hand.y);
    }
    on.painter.Stroke();
    on.Line(shadow, 3.4f * size, {at(0, 3.2f), at(0, 5)});
    on.Disc(shadow, head, size);
    const Point middle = on.At(head);  // the light on his hair
    on.painter.StrokeColour(Mix(club, kWhite, 0.3f).WithAlpha(0.75f));
    on.painter.LineWidth(1);
    on.painter.Begin();
    on.painter.Arc(middle.x, middle.y, size - 0.3f, 195, 345);
    on.painter.Stroke();
    on.painter.LineCap(Painter::Cap::Butt);
    if (holdsScarf) DrawScarf(on, at(0, -up - 0.2f), reach * 2 * size + 6, club);
}

void DrawFlare(const Shapes& on, Point place, const Rgba& club) {
    on.Glow(Mix(club, kWhite, 0.35f).WithAlpha(0.75f), place, 46);
    on.Glow(Mix(club, kWhite, 0.8f).WithAlpha(0.9f), place, 20);
    on.Glow(kWhite, place, 12);
}

}  // namespace

void MatchHubEnds::PaintBank(const Shapes& shapes) const {
    Random random(41);
    shapes.Box(kNight, 0, 0, 1, 1);
    const float height = shapes.size.height;
    float head = 3.1f;
    for (float y = 0.4f * height; y < height + 10; y += 2.3f * head, head *= 1.045f)
        DrawRow(shapes, Fill(shapes, y, head, random), head, *this);
    shapes.Shade(kNight, kNight.WithAlpha(0.3f), 0.3f, 0.65f);
    shapes.Shade(kNight.WithAlpha(0.3f), kNight.WithAlpha(0), 0.65f, 1);
    DrawSmoke(shapes, *this, random);
}

void MatchHubEnds::PaintFrontRow(const Shapes& shapes) const {
    const float height = shapes.size.height;
    const auto up = [height](float pixels) { return 1 - pixels / height; };
    DrawFlare(shapes, {0.055f, up(82)}, left);
    DrawFlare(shapes, {0.275f, up(74)}, left);
    DrawFlare(shapes, {0.74f, up(75)}, right);
    DrawFlare(shapes, {0.965f, up(80)}, right);
    int place = 0;
    for (const float x : {0.015f, 0.145f, 0.27f, 0.385f, 0.615f, 0.735f, 0.855f, 0.985f}) {
        const bool holdsScarf = place == 1 || place == 3 || place == 4 || place == 6;
        DrawSupporter(shapes, {x, up(31 - 4 * static_cast<float>(place % 3))},
                      11.4f + static_cast<float>(place % 2), x < 0.5f ? left : right, holdsScarf);
        ++place;
    }
    shapes.Shade(kNight.WithAlpha(0), kNight.WithAlpha(0.9f), up(16), 1);
}
