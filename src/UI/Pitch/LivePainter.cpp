#include "UI/Pitch/LivePainter.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "UI/Art/Colours.h"
#include "UI/Pitch/PlayersPainter.h"

using Colours::Mix;
using Pitch::Noise;

namespace {

constexpr Rgba kWhite{1, 1, 1};

float Share(float value) {
    return std::clamp(value, 0.0f, 1.0f);
}

class LivePainter {
public:
    LivePainter(const PitchBrush& brush, const PitchFrame& frame, const LivePlay& play,
                const LiveLook& look)
        : brush(brush), painter(brush.painter), frame(frame), play(play), look(look) {
        for (const int side : {0, 1}) {
            const Rgba& shirt = look.stadium.kits.Side(side == 0).shirt;
            bright[static_cast<size_t>(side)] = KitColours::Bright(shirt);
            deep[static_cast<size_t>(side)] = KitColours::Deep(shirt);
        }
        ball = frame.At(play.ball);
        const double beats = play.news.late ? 7.6 : 4;
        beat = look.motion ? 0.5f + 0.5f * Pitch::Sine(beats * play.clock) : 0.45f;
    }

    void Paint() {
        PaintPressure();
        PaintTerritory();
        brush.Glow(frame.At(play.heat), 24 * frame.scale, kPool.WithAlpha(0.2f * look.alpha));
        if (play.news.late) PaintPulsingBoards();
        if (look.stadium.rain && look.motion) PaintRipples();
        PaintLines();
        if (play.waits > 0) PaintRestart();
        const float gone = static_cast<float>(play.clock - play.lost.at) / 0.45f;
        if (gone < 1) PaintPasses(play.lost.from, frame.At(play.lost.end), 1 - gone, play.lost.own);
        PaintPasses(play.passes.from, ball, Share(1 - 0.18f * play.passes.age), play.own);
        PaintRings();
        if (play.news.heroPlays && look.withBall) PaintHero();
        if (look.withBall) PaintBall();
    }

private:
    static constexpr Rgba kPool{0.85f, 1, 0.92f};

    const Rgba& Colour(bool own) const { return bright[own ? 0 : 1]; }
    Rgba Faded(const Rgba& colour, float alpha) const {
        return colour.WithAlpha(alpha * look.alpha);
    }

    // The side on top pours forward in its colour, band after band; the harder it presses, the
    // farther back they reach.
    void PaintPressure() {
        const Point corner = frame.Fixed({0, 0}),
                    end = frame.Fixed({Pitch::kLength, Pitch::kWidth});
        // Whole pixels: a seam beside the touchline would flicker.
        const Rect grass{std::ceil(corner.x + 0.5f), std::ceil(corner.y + 0.5f),
                         std::floor(end.x - corner.x - 1.5f), std::floor(end.y - corner.y - 1.5f)};
        painter.Save();
        painter.Box(grass);
        painter.Clip();
        for (const bool own : {true, false})
            PaintBands(own, corner.y, end.y);
        PaintDanger();
        painter.StrokeColour(Faded({0.94f, 1, 0.965f}, 0.34f * std::max(play.ink[0], play.ink[1])));
        painter.LineWidth(1.3f);
        painter.Begin();
        brush.Markings(frame, false);
        painter.Stroke();
        painter.Restore();
    }

    void PaintBands(bool own, float top, float bottom) {
        const size_t side = own ? 0 : 1;
        const float ink = play.ink[side], load = play.Load();
        if (ink < 0.03f) return;
        const float way = (own ? 1.0f : -1.0f) * frame.Way(), metre = frame.scale;
        const Point middle = frame.At({play.front[side], play.zone.y});
        const float tip = middle.x + (9 + 7 * load) * way * metre;
        const float reach = 2.2f + 3.8f * load, band = 7 * metre * way, cut = 8 * metre * way;
        for (int i = -1; i < 7; ++i) {
            const float back = static_cast<float>(i + 1) - 2 * play.wave;
            if (back <= -1) continue;
            const float alpha = ink * std::pow(Share(1 - back / reach), 1.3f) * 0.88f;
            if (alpha < 0.015f) continue;
            const float front = tip - band * std::max(back, 0.0f), rear = tip - band * (back + 1);
            const std::array<Point, 6> chevron{{{front - cut, top},
                                                {front, middle.y},
                                                {front - cut, bottom},
                                                {rear - cut, bottom},
                                                {rear, middle.y},
                                                {rear - cut, top}}};
            brush.Shape(chevron, Faded(Mix(deep[side], bright[side], i & 1 ? 0.26f : 0), alpha));
        }
        painter.StrokeColour(Faded(bright[side], std::max(0.0f, ink - 0.4f) * 1.5f));
        painter.LineWidth(1.5f);
        painter.Begin();
        painter.MoveTo(tip - cut, top);
        painter.LineTo(tip, middle.y);
        painter.LineTo(tip - cut, bottom);
        painter.Stroke();
    }

    // Beside the touchline: how much of the pitch each side holds.
    void PaintTerritory() {
        constexpr float kOutside = 69.1f, kLeast = 6;
        const float border = std::clamp(play.zone.x, kLeast, Pitch::kLength - kLeast);
        const Point parts[] = {frame.At({0, kOutside}), frame.At({border, kOutside}),
                               frame.At({Pitch::kLength, kOutside})};
        for (const int side : {0, 1})
            brush.Line(parts[side], parts[side + 1], Faded(Colour(side == 0), 0.72f), 2.2f);
    }

    void PaintDanger() {
        const float near = Share(play.own ? (play.ball.x - 70) / 18 : (35 - play.ball.x) / 18);
        if (near < 0.02f) return;
        const bool right = play.own != frame.turned;
        const Point corner = frame.Fixed({right ? 88.5f : 0, 13.84f});
        const Rgba colour = Mix(deep[play.own ? 0 : 1], Colour(play.own), 0.35f);
        brush.Box({corner.x, corner.y, 16.5f * frame.scale, 40.32f * frame.scale},
                  Faded(colour, (0.42f + 0.26f * beat) * near));
    }

    void PaintPulsingBoards() {
        const Point from = frame.Fixed({-5.2f, -2.8f}), to = frame.Fixed({110.2f, 70.8f});
        painter.StrokeColour(Faded({1, 0.5f, 0.28f}, 0.1f + 0.5f * beat * beat));
        painter.LineWidth(2);
        painter.Box({from.x, from.y, to.x - from.x, to.y - from.y});
        painter.Stroke();
    }

    void PaintRipples() {
        for (int i = 0; i < 7; ++i) {
            const auto number = static_cast<float>(i);
            const double time = 0.173 * i + 0.9 * play.clock;
            const auto drop = static_cast<float>(std::floor(time));
            const float grown = static_cast<float>(time) - drop;
            const Point at =
                frame.At({5 + 95 * Noise(number, drop), 4 + 60 * Noise(drop, number + 3)});
            brush.Ring(at, 1 + 4.5f * grown, Faded({0.8f, 0.91f, 1}, (1 - grown) * 0.5f), 1);
        }
    }

    // The two back lines bend towards the ball.
    void PaintLines() {
        const float shift = 0.55f * (play.zone.x - 52.5f);
        float own = std::clamp(33 + shift + 5 * play.news.tempo, 17.0f, 62.0f);
        float rival = std::clamp(72 + shift - 2 * play.news.tempo, 43.0f, 88.0f);
        if (rival - own < 14) {
            const float middle = (own + rival) / 2;
            own = middle - 7;
            rival = middle + 7;
        }
        PaintLine(own, true);
        PaintLine(rival, false);
    }

    void PaintLine(float x, bool own) {
        const auto place = [&](float y) {
            const float off = (y - play.heat.y) / 13;
            return frame.At({x + (own ? 3.4f : -3.4f) * std::exp(-off * off), y});
        };
        painter.StrokeColour(Faded(Colour(own), 0.62f));
        painter.LineWidth(1.6f);
        painter.Begin();
        for (float y = 7; y < 61; y += 3) {
            const Point from = place(y), to = place(y + 1.4f);
            painter.MoveTo(from.x, from.y);
            painter.LineTo(to.x, to.y);
        }
        painter.Stroke();
        std::array studs = {place(16), place(34), place(52)};
        brush.Discs(studs, 3.3f, Faded(Colour(own), 1));
    }

    // A ring closes round the ball: at a kick-off it is the centre circle.
    void PaintRestart() {
        const float passed = 1 - Share(play.waits / play.pause);
        const float radius = 9.15f - 6 * (1 - (1 - passed) * (1 - passed));
        brush.Ring(ball, radius * frame.scale, Faded(Colour(play.own), 0.4f + 0.6f * passed),
                   1.5f + 1.5f * passed);
    }

    // The newest in chalk, the older ones sink into the grass.
    void PaintPasses(const std::vector<Point>& from, Point end, float fade, bool own) {
        if (fade < 0.03f) return;
        const auto count = static_cast<float>(from.size());
        for (size_t i = 0; i < from.size(); ++i) {
            const float fresh = static_cast<float>(i + 1) / count;
            const Point to = i + 1 < from.size() ? frame.At(from[i + 1]) : end;
            brush.Line(frame.At(from[i]), to,
                       Faded(Mix(Colour(own), Colours::Chalk, 0.25f + 0.6f * fresh),
                             (0.14f + 0.66f * fresh * fresh) * fade),
                       1 + 1.5f * fresh);
        }
        for (size_t i = 0; i < from.size(); ++i) {
            const float fresh = static_cast<float>(i + 1) / count;
            const float alpha = (0.2f + 0.8f * fresh) * fade;
            brush.Disc(frame.At(from[i]), 2 + 1.7f * fresh, Faded(Colours::Chalk, alpha));
            brush.Disc(frame.At(from[i]), 1 + 1.3f * fresh, Faded(Colour(own), alpha));
        }
    }

    void PaintRings() {
        for (const LivePlay::Ring& ring : play.rings) {
            if (ring.age >= ring.life) continue;
            const float passed = ring.age / ring.life, left = (1 - passed) * (1 - passed);
            brush.Ring(frame.At(ring.place), 4 + (ring.large ? 26 : 10) * (1 - left),
                       Faded(Colour(ring.own), left * (ring.large ? 1 : 0.75f)),
                       ring.large ? 3 - 2 * passed : 1.5f);
        }
    }

    // The one man that is always seen.
    void PaintHero() {
        const Point at = frame.At(play.hero);
        const float touched = Share(1 - play.heroTouch / 0.9f), size = 7.6f + 1.6f * touched;
        brush.Glow(at, size * (2.2f + 1.6f * touched),
                   Faded(Colours::Signal, 0.16f + 0.3f * touched));
        brush.Disc(at, size, Faded({0.05f, 0.13f, 0.1f}, 0.92f));
        brush.Ring(at, size, Faded(Colours::Signal, 0.75f + 0.25f * touched), 1.6f);
        PaintShirtNumber(painter, at, size, look.heroNumber, Faded(Colours::Signal, 1));
    }

    // A tail that grows towards the ball.
    void PaintTail(size_t first, float alpha) {
        if (play.trail.size() < first + 2) return;
        std::vector<Point> places;
        for (size_t i = first; i < play.trail.size(); ++i)
            places.push_back(frame.At(play.trail[i]));
        std::vector<Point> outline;
        const auto add = [&](size_t i, float side) {
            const Point before = places[i > 0 ? i - 1 : 0];
            const Point after = places[std::min(i + 1, places.size() - 1)];
            const float length = std::max(Pitch::Distance(before, after), 0.01f);
            const float half = side * 3.4f * static_cast<float>(i + first) /
                               static_cast<float>(places.size() - 1 + first) / length;
            outline.push_back({places[i].x - (after.y - before.y) * half,
                               places[i].y + (after.x - before.x) * half});
        };
        for (size_t i = 0; i < places.size(); ++i)
            add(i, 1);
        for (size_t i = places.size(); i-- > 0;)
            add(i, -1);
        brush.Shape(outline, Faded(kWhite, alpha));
    }

    // The ball wears a ring of the side that has it.
    void PaintBall() {
        PaintTail(0, 0.22f);
        PaintTail(6, 0.34f);
        const float radius = 4.3f * (1 + 0.3f * play.height);
        const Point at{ball.x, ball.y - 11 * play.height};
        brush.Disc({ball.x, ball.y + 1.6f + 3 * play.height}, radius, Faded({}, 0.42f));
        brush.Ring(at, radius + 4.2f + 1.2f * beat, Faded(Mix(Colour(play.own), kWhite, 0.28f), 1),
                   2.3f);
        brush.Disc(at, radius, Faded(kWhite, 1));
        const double spin = 5.5 * play.clock;
        brush.Disc({at.x + radius * 0.28f * Pitch::Sine(spin + 1.571),
                    at.y + radius * 0.28f * Pitch::Sine(spin)},
                   1.4f, Faded(Colours::Hex(0x14202A), 1));
        brush.Ring(at, radius, Faded({0.06f, 0.1f, 0.12f}, 0.85f), 1);
    }

    const PitchBrush& brush;
    Painter& painter;
    const PitchFrame& frame;
    const LivePlay& play;
    const LiveLook& look;
    std::array<Rgba, 2> bright, deep;
    Point ball;
    float beat;
};

}  // namespace

void PaintLivePlay(const PitchBrush& brush, const PitchFrame& frame, const LivePlay& play,
                   const LiveLook& look) {
    if (look.alpha > 0.02f) LivePainter(brush, frame, play, look).Paint();
}
