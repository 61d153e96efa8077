#include "UI/Pitch/Stadium.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <span>

#include "UI/Art/Colours.h"

using Colours::Hex;
using Colours::Mix;
using Pitch::Noise;

namespace {

constexpr float kEndAisles[] = {16, 34, 52}, kSideAisles[] = {12, 33, 72, 93};
constexpr int kSideBoards = 11;
constexpr float kBoardStep = 10.2f, kBoardLength = 9.2f, kFirstBoard = -3.4f;

// The colours of those who sit behind the left goal and behind the right one.
struct Ends {
    const PitchKits& kits;

    const Rgba& operator[](int end) const { return kits.Side(end == 0).shirt; }
};

// Nobody sits on the way up.
bool IsOnAisle(Point place) {
    constexpr float kHalf = 0.75f;
    const bool behindGoal = place.x < -5 || place.x > Pitch::kLength + 5;
    const std::span<const float> aisles =
        behindGoal ? std::span<const float>(kEndAisles) : std::span<const float>(kSideAisles);
    return std::any_of(aisles.begin(), aisles.end(), [&](float aisle) {
        return std::abs((behindGoal ? place.y : place.x) - aisle) < kHalf;
    });
}

void AddSeat(std::vector<Stadium::Seat>& seats, Point place, int side, float a, float b, int row) {
    if (IsOnAisle(place)) return;
    const float chance = Noise(a, b), shade = Noise(b * 1.7f + 3, a * 0.9f);
    constexpr float kEmpty = 0.1f;
    if (shade >= kEmpty) seats.push_back({place, side, chance, shade, row});
}

std::vector<Stadium::Seat> FillStands() {
    std::vector<Stadium::Seat> seats;
    const auto number = [](int value) { return static_cast<float>(value); };
    for (int end = 0; end < 2; ++end) {
        for (int row = 0; row < 10; ++row)
            for (int seat = 0; seat < 80; ++seat) {
                const float out = 6.1f + number(row) * 1.12f;
                AddSeat(seats,
                        {end ? Pitch::kLength + out : -out,
                         -9 + number(seat) * 1.1f + number(row % 2) * 0.55f},
                        end, number(seat + end * 99), number(row + 1), row);
            }
        for (int row = 0; row < 6; ++row)
            for (int seat = 0; seat < 103; ++seat) {
                const float x = -4 + number(seat) * 1.1f + number(row % 2) * 0.55f;
                const float out = 3.6f + number(row) * 1.1f;
                const bool right = Noise(number(seat), number(row + end * 9)) <
                                   std::clamp((x - 30) / 45, 0.0f, 1.0f);
                AddSeat(seats, {x, end ? Pitch::kWidth + out : -out}, right ? 1 : 0,
                        number(seat + end * 55), number(row + 20), row);
            }
    }
    return seats;
}

void PaintStands(const PitchBrush& brush, const PitchFrame& frame, const Ends& ends) {
    // Sorted by colour and row, so that a few paths paint them all.
    constexpr int kKinds = 6, kRows = 10;
    std::array<std::array<std::vector<Point>, kRows>, kKinds> heads;
    const auto kindOf = [](const Stadium::Seat& seat) {
        if (seat.chance < 0.6f) return seat.side * 2 + (seat.shade > 0.55f ? 1 : 0);
        return seat.chance < 0.72f ? 4 : 5;
    };
    for (const Stadium::Seat& seat : Stadium::Seats())
        heads[static_cast<size_t>(kindOf(seat))][static_cast<size_t>(seat.row)].push_back(
            frame.Fixed(seat.place));
    constexpr Rgba kDark{0.04f, 0.06f, 0.08f};
    const std::array<Rgba, kKinds> colours = {Mix(ends[0], kDark, 0.5f), Mix(ends[0], kDark, 0.66f),
                                              Mix(ends[1], kDark, 0.5f), Mix(ends[1], kDark, 0.66f),
                                              Rgba{0.6f, 0.58f, 0.54f},  Rgba{0.16f, 0.21f, 0.25f}};
    for (size_t kind = 0; kind < kKinds; ++kind)
        for (size_t row = 0; row < kRows; ++row) {
            const float alpha = std::max(0.3f, 1 - static_cast<float>(row) * 0.09f);
            if (!heads[kind][row].empty())
                brush.Discs(heads[kind][row], 0.4f * frame.scale, colours[kind].WithAlpha(alpha));
        }
}

void PaintBoards(const PitchBrush& brush, const PitchFrame& frame, const Ends& ends, bool night) {
    const auto board = [&](float x, float y, float width, float height, const Rgba& colour) {
        const Point corner = frame.Fixed({x, y});
        brush.Box({corner.x, corner.y, width * frame.scale, height * frame.scale}, colour);
    };
    board(-5.1f, -2.7f, 115.2f, 73.4f, night ? Hex(0x04130E) : Hex(0x0D3324));
    for (int end = 0; end < 2; ++end) {
        for (int i = 0; i < 8; ++i)
            board(end ? 109.2f : -5.1f, -2 + static_cast<float>(i) * 9.05f, 0.9f, 7.9f,
                  (i % 2 ? Colours::Chalk : ends[end]).WithAlpha(night ? 0.78f : 0.9f));
        for (int i = 0; i < kSideBoards; ++i)
            board(kFirstBoard + static_cast<float>(i) * kBoardStep, end ? 69.9f : -2.7f,
                  kBoardLength, 0.75f,
                  (i % 2 ? Colours::Chalk : ends[i < 6 ? 0 : 1]).WithAlpha(night ? 0.5f : 0.7f));
    }
}

// On the far side, each before its own end.
void PaintBenches(const PitchBrush& brush, const PitchFrame& frame, const Ends& ends) {
    int end = 0;
    for (const float x : {37.0f, 57.0f}) {
        const Point corner = frame.Fixed({x, -1.95f});
        const float width = 11 * frame.scale, height = 1.3f * frame.scale;
        brush.Box({corner.x, corner.y, width, height}, {0.07f, 0.15f, 0.21f, 0.95f});
        brush.Box({corner.x, corner.y, width, 0.35f * height}, ends[end++].WithAlpha(0.75f));
    }
}

// Four masts, each with its lamps.
void PaintMasts(const PitchBrush& brush, const PitchFrame& frame, bool night) {
    std::vector<Point> lamps;
    for (const Point mast :
         {Point{-8.6f, -4.6f}, {113.6f, -4.6f}, {-8.6f, 72.6f}, {113.6f, 72.6f}}) {
        const Point corner = frame.Fixed({mast.x - 1.7f, mast.y - 1.3f});
        brush.Box({corner.x, corner.y, 3.4f * frame.scale, 2.6f * frame.scale}, Hex(0x1C2A31));
        for (const float x : {-1.1f, 0.0f, 1.1f})
            for (const float y : {-0.6f, 0.6f})
                lamps.push_back(frame.Fixed({mast.x + x, mast.y + y}));
    }
    if (night)
        for (const Point& lamp : lamps)
            brush.Glow(lamp, 2.6f * frame.scale, {0.88f, 0.97f, 1, 0.3f});
    brush.Discs(lamps, 0.42f * frame.scale,
                night ? Rgba{0.95f, 0.99f, 1} : Rgba{0.6f, 0.66f, 0.7f});
}

void PaintCornerFlags(const PitchBrush& brush, const PitchFrame& frame) {
    const float metre = frame.scale;
    for (const Point corner : {Point{0, 0}, Point{Pitch::kLength, 0},
                               Point{Pitch::kLength, Pitch::kWidth}, Point{0, Pitch::kWidth}}) {
        const Point foot = frame.Fixed(corner), top{foot.x, foot.y - 2.2f * metre};
        const float way = corner.x > 0 ? -1.0f : 1.0f;
        brush.Line(foot, top, {0.92f, 0.94f, 0.96f, 0.85f}, 0.3f * metre);
        const std::array pennant = {top, Point{top.x + 1.6f * way * metre, top.y + 0.5f * metre},
                                    Point{top.x, top.y + metre}};
        brush.Shape(pennant, {0.98f, 0.68f, 0.16f, 0.95f});
    }
}

void PaintBlades(const PitchBrush& brush, const PitchFrame& frame) {
    for (const bool light : {true, false}) {
        Painter& painter = brush.painter;
        painter.FillColour(light ? Rgba{1, 1, 1, 0.02f} : Rgba{0, 0, 0, 0.04f});
        painter.Begin();
        for (int i = 0; i < 2600; ++i) {
            const auto k = static_cast<float>(i);
            if ((Noise(k, 3) > 0.5f) != light) continue;
            const Point at = frame.Fixed({105 * Noise(k, 1), 68 * Noise(k, 2)});
            const float width = 0.23f * frame.scale, height = 0.71f * frame.scale;
            painter.MoveTo(at.x, at.y);
            painter.LineTo(at.x + width, at.y);
            painter.LineTo(at.x + width, at.y + height);
            painter.LineTo(at.x, at.y + height);
        }
        painter.Fill();
    }
}

Rect GrassOf(const PitchFrame& frame) {
    const Point corner = frame.Fixed({0, 0});
    return {corner.x, corner.y, Pitch::kLength * frame.scale, Pitch::kWidth * frame.scale};
}

void PaintFloodlight(const PitchBrush& brush, const PitchFrame& frame) {
    const float metre = frame.scale;
    const Point centre = frame.Fixed(Pitch::kCentreSpot);
    Painter& painter = brush.painter;
    painter.FillGlow(centre, 70 * metre, {0, 0.04f, 0.06f, 0}, {0, 0.03f, 0.055f, 0.62f});
    painter.Box(GrassOf(frame));
    painter.Fill();
    brush.Glow(centre, 46 * metre, {0.63f, 1, 0.8f, 0.12f});
    for (const Point mast : {Point{-4, -4}, {109, -4}, {-4, 72}, {109, 72}})
        brush.Glow(frame.Fixed(mast), 52 * metre, {0.78f, 1, 0.9f, 0.17f});
}

// By day the roof's shadow lies over the near side.
void PaintSunlight(const PitchBrush& brush, const PitchFrame& frame) {
    Painter& painter = brush.painter;
    painter.FillGradient(frame.Fixed({0, 0}), frame.Fixed({70, 68}), {1, 0.96f, 0.75f, 0.18f},
                         {1, 0.96f, 0.75f, 0});
    painter.Box(GrassOf(frame));
    painter.Fill();
    const std::array shadow = {frame.Fixed({0, 44}), frame.Fixed({38, 48}), frame.Fixed({105, 52}),
                               frame.Fixed({105, 68}), frame.Fixed({0, 68})};
    brush.Shape(shadow, {0.012f, 0.07f, 0.133f, 0.4f});
}

void PaintWetGrass(const PitchBrush& brush, const PitchFrame& frame) {
    brush.Box(GrassOf(frame), {0.024f, 0.078f, 0.133f, 0.3f});
    for (int i = 0; i < 26; ++i) {
        const auto k = static_cast<float>(i);
        brush.Glow(frame.Fixed({105 * Noise(k, 5), 4 + 60 * Noise(k, 6)}),
                   (2 + 5 * Noise(k, 8)) * frame.scale,
                   {0.75f, 0.88f, 1, 0.05f + 0.09f * Noise(k, 7)});
    }
}

void PaintGrass(const PitchBrush& brush, const PitchFrame& frame, const StadiumLook& look) {
    Painter& painter = brush.painter;
    const Rect grass = GrassOf(frame);
    painter.Save();
    painter.Box(grass);
    painter.Clip();
    brush.Box(grass, look.night ? Hex(0x114A32) : Hex(0x237545));
    for (int stripe = 1; stripe < 14; stripe += 2)
        brush.Box({grass.x + 7.5f * static_cast<float>(stripe) * frame.scale, grass.y,
                   7.5f * frame.scale, grass.height},
                  look.night ? Hex(0x17603F) : Hex(0x2B8A50));
    PaintBlades(brush, frame);
    look.night ? PaintFloodlight(brush, frame) : PaintSunlight(brush, frame);
    if (look.rain) PaintWetGrass(brush, frame);
    painter.Restore();
}

void PaintGoal(const PitchBrush& brush, const PitchFrame& frame, float line, float back) {
    const Point near = frame.Fixed({line, Pitch::kNearPost}),
                far = frame.Fixed({back, Pitch::kFarPost});
    Painter& painter = brush.painter;
    brush.Box({std::min(near.x, far.x), near.y, std::abs(far.x - near.x), far.y - near.y},
              {1, 1, 1, 0.14f});
    painter.StrokeColour({1, 1, 1, 0.3f});
    painter.LineWidth(0.12f * frame.scale);
    painter.Begin();
    for (int i = 1; i < 8; ++i) {
        const float y = near.y + (far.y - near.y) * static_cast<float>(i) / 8;
        painter.MoveTo(near.x, y);
        painter.LineTo(far.x, y);
    }
    painter.Stroke();
    painter.StrokeColour({1, 1, 1});
    painter.LineWidth(0.5f * frame.scale);
    painter.Begin();
    painter.MoveTo(near.x, near.y);
    painter.LineTo(far.x, near.y);
    painter.LineTo(far.x, far.y);
    painter.LineTo(near.x, far.y);
    painter.Stroke();
}

}  // namespace

void StadiumLook::SetWeather(int seed, bool bigNight, bool cupFinal) {
    const auto drawn = static_cast<uint32_t>(seed == 0 ? 17 : seed) * 1103515245u + 12345u;
    const uint32_t number = drawn >> 31 ? 0u - drawn : drawn;
    night = bigNight || cupFinal || number % 3 != 0;
    rain = !cupFinal && number % 5 == 0;
}

const std::vector<Stadium::Seat>& Stadium::Seats() {
    static const std::vector<Seat> seats = FillStands();
    return seats;
}

void Stadium::Paint(const PitchBrush& brush, const PitchFrame& frame, const StadiumLook& look) {
    const Ends ends{look.kits};
    Painter& painter = brush.painter;
    brush.Box({0, 0, frame.size.width, frame.size.height},
              look.night ? Hex(0x070D12) : Hex(0x1A262D));
    PaintStands(brush, frame, ends);
    if (!look.night)
        brush.Box({0, 0, frame.size.width, frame.size.height}, {1, 0.957f, 0.84f, 0.1f});
    PaintMasts(brush, frame, look.night);
    PaintBoards(brush, frame, ends, look.night);
    PaintBenches(brush, frame, ends);
    PaintGrass(brush, frame, look);
    painter.StrokeColour({0.94f, 1, 0.965f, 0.56f});
    painter.LineWidth(0.4f * frame.scale);
    painter.Begin();
    brush.Markings(frame, true);
    painter.Stroke();
    const std::array spots = {frame.Fixed({11, 34}), frame.Fixed({52.5f, 34}),
                              frame.Fixed({94, 34})};
    brush.Discs(spots, 0.5f * frame.scale, {0.94f, 1, 0.965f, 0.7f});
    PaintGoal(brush, frame, 0, -Pitch::kNetDepth);
    PaintGoal(brush, frame, Pitch::kLength, Pitch::kLength + Pitch::kNetDepth);
    PaintCornerFlags(brush, frame);
}

// Light runs along the boards beside the pitch.
void Stadium::PaintLights(const PitchBrush& brush, const PitchFrame& frame, double clock) {
    constexpr int kShades = 4;
    Painter& painter = brush.painter;
    for (int shade = 1; shade <= kShades; ++shade) {
        painter.FillColour({1, 1, 1, 0.11f * static_cast<float>(shade)});
        painter.Begin();
        for (int i = 0; i < 2 * kSideBoards; ++i) {
            const double phase = 1.5 * (i % 2) + 0.7 * (i / 2) - 1.68 * clock;
            const double light = 0.5 + 0.5 * std::sin(phase);
            if (static_cast<int>(std::lround(light * kShades)) != shade) continue;
            const Point from = frame.Fixed(
                {kFirstBoard + static_cast<float>(i / 2) * kBoardStep, i % 2 ? 69.9f : -2.7f});
            const float width = kBoardLength * frame.scale, height = 0.75f * frame.scale;
            painter.MoveTo(from.x, from.y);
            painter.LineTo(from.x + width, from.y);
            painter.LineTo(from.x + width, from.y + height);
            painter.LineTo(from.x, from.y + height);
            painter.Close();
        }
        painter.Fill();
    }
}

void Stadium::PaintDusk(const PitchBrush& brush, const PitchFrame& frame, float played) {
    constexpr float kBegins = 0.55f, kDarkest = 0.14f;
    const float dusk = std::clamp((played - kBegins) / (1 - kBegins), 0.0f, 1.0f);
    if (dusk > 0) brush.Box(GrassOf(frame), {0.02f, 0.05f, 0.12f, kDarkest * dusk});
}

// While it slides by half its height it moves aside by kDrift: there it looks as it did before.
void Stadium::PaintRain(const PitchBrush& brush, Size size) {
    constexpr int kDrops = 130;
    constexpr float kDrift = 10;  // pixels
    const float height = size.height / 2;
    for (int i = 0; i < kDrops; ++i) {
        const auto drop = static_cast<float>(i);
        const float near = Pitch::Noise(drop, 4), x = size.width * Pitch::Noise(drop, 1);
        const float y = height * Pitch::Noise(drop, 2);
        for (int copy = -1; copy <= 1; ++copy) {
            const auto lower = static_cast<float>(copy);
            const Point from{x - kDrift * lower, y + height * lower};
            brush.Line(from, {from.x - 4 - 2 * near, from.y + 12 + 8 * near},
                       {0.8f, 0.9f, 1, 0.12f + 0.2f * near}, 0.6f + 0.5f * near);
        }
    }
}
