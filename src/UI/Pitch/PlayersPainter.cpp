#include "UI/Pitch/PlayersPainter.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <string>

#include "UI/Art/Colours.h"
#include "UI/Art/Pen.h"
#include "UI/Kit/Parts.h"

using Colours::Mix;

namespace {

constexpr Rgba kGold{1, 0.847f, 0.4f}, kWhite{1, 1, 1};
constexpr Rgba kHeroShirt{0.05f, 0.13f, 0.1f};
constexpr float kRise = 11;  // pixels for a ball in the air

// Digits four wide and eight high.
constexpr std::array kDigits = {
    "M0 2Q0 0 2 0Q4 0 4 2V6Q4 8 2 8Q0 8 0 6Z",
    "M0.8 1.7L2.6 0.2V8",
    "M0 2.1Q0 0 2 0Q4 0 4 2Q4 3.4 2.8 5L0 8H4.2",
    "M0 1.7Q0.4 0 2 0Q3.9 0 3.9 1.9Q3.9 3.7 1.7 3.8Q4 3.9 4 5.9Q4 8 2 8Q0.3 8 0 6.3",
    "M3 8V0.2L0 5.8H4.4",
    "M3.8 0H0.4V3.7Q1.2 3.1 2.2 3.1Q4 3.2 4 5.5Q4 8 2 8Q0.3 8 0 6.4",
    "M3.8 1.5Q3.4 0 2 0Q0 0 0 2V6Q0 8 2 8Q4 8 4 5.8Q4 3.6 2 3.6Q0.4 3.6 0 5",
    "M0 0H4L1.5 8",
    "M2 3.8Q0.2 3.7 0.2 1.9Q0.2 0 2 0Q3.8 0 3.8 1.9Q3.8 3.7 2 3.8Q0 3.9 0 5.9Q0 8 2 8Q4 8 4 "
    "5.9Q4 3.9 2 3.8",
    "M0.2 6.5Q0.6 8 2 8Q4 8 4 6V2Q4 0 2 0Q0 0 0 2.2Q0 4.4 2 4.4Q3.6 4.4 4 3"};

class PlayersPainter {
public:
    PlayersPainter(const PitchBrush& brush, const PitchFrame& frame, const PitchClip& clip,
                   float second, const PlayersLook& look)
        : brush(brush),
          frame(frame),
          clip(clip),
          look(look),
          second(second),
          ball(clip.BallAt(second)),
          radius(std::clamp(1.42f * frame.scale, 5.0f, 12.0f) * (0.35f + 0.65f * look.alpha)) {}

    void Paint() {
        const int hero = clip.Hero();
        std::array<std::vector<Point>, 2> sides;
        std::vector<Point> everybody;
        for (size_t i = 0; i < clip.runners.size(); ++i) {
            if (static_cast<int>(i) == hero) continue;
            const PitchClip::Runner& man = clip.runners[i];
            const Point at = PlaceOf(i);
            everybody.push_back({at.x, at.y + 0.28f * radius});
            if (!man.keeper) sides[man.own ? 0 : 1].push_back(at);
        }
        PaintWay();
        if (look.waits) PaintRuns();
        brush.Discs(everybody, 0.98f * radius, Faded({}, 0.38f));
        PaintBeaks(hero);
        for (const bool own : {true, false}) {
            const PitchKit& kit = look.kits.Side(own);
            PaintShirts(sides[own ? 0 : 1], kit.shirt, kit.rim);
        }
        for (size_t i = 0; i < clip.runners.size(); ++i)
            if (clip.runners[i].keeper) PaintKeeper(i);
        if (ball.carrier >= 0 && ball.carrier != hero)
            brush.Ring(PlaceOf(static_cast<size_t>(ball.carrier)), radius + 3.4f,
                       Faded(kWhite, 0.85f), 1.8f);
        if (hero >= 0) PaintHero(static_cast<size_t>(hero));
    }

    void PaintBall() {
        const Point ground = frame.At(ball.place);
        const float height = std::max(ball.height, 0.0f), low = std::min(height, 1.0f);
        const float size = std::clamp(0.72f * frame.scale, 3.2f, 5.6f) * (1 + 0.38f * height);
        PaintTail(size);
        const Point at{ground.x, ground.y - kRise * height};
        brush.Disc({ground.x, ground.y + 0.35f * size}, size * (1 - 0.3f * low),
                   Faded({}, 0.42f - 0.18f * low));
        brush.Disc(at, size, Faded(kWhite, 1));
        const double spin = 5.5 * look.clock;
        brush.Disc({at.x + 0.28f * size * Pitch::Sine(spin + 1.571),
                    at.y + 0.28f * size * Pitch::Sine(spin)},
                   std::max(0.33f * size, 1.1f), Faded(Colours::Hex(0x14202A), 1));
        brush.Ring(at, size, Faded({0.06f, 0.1f, 0.12f}, 0.9f), 1.1f);
    }

private:
    Rgba Faded(const Rgba& colour, float alpha) const {
        return colour.WithAlpha(alpha * look.alpha);
    }

    // Where the ball came from when it ended, for whoever blinked.
    void PaintWay() {
        constexpr float kStays = 2.2f, kFades = 0.85f;
        constexpr int kParts = 14;
        const PitchClip::Leg* flight = clip.LastFlight();
        const float left = std::clamp((clip.seenAt + kStays - second) / kFades, 0.0f, 1.0f);
        if (!flight || second < clip.seenAt || left <= 0) return;
        const float until = std::min(flight->to - 0.001f, second);  // one that misses flies on
        const auto at = [&](int part) {
            const float share = static_cast<float>(part) / kParts;
            const PitchClip::Ball was = clip.BallAt(flight->from + share * (until - flight->from));
            const Point ground = frame.At(was.place);
            return Point{ground.x, ground.y - kRise * was.height};
        };
        Painter& painter = brush.painter;
        painter.StrokeColour(Faded(look.way, 0.72f * left));
        painter.LineWidth(2.4f);
        painter.Begin();
        painter.MoveTo(at(0).x, at(0).y);
        for (int part = 1; part <= kParts; ++part)
            painter.LineTo(at(part).x, at(part).y);
        painter.Stroke();
        brush.Disc(at(0), 3.6f, Faded(look.way, 0.85f * left));
        brush.Disc(at(0), 1.6f, Faded(kWhite, 0.9f * left));
    }

    // Three streaks behind whoever is running, as in a drawing.
    void PaintRuns() {
        constexpr float kAside = 0.62f, kLong = 11, kShort = 7, kFlies = 2.5f;
        Painter& painter = brush.painter;
        painter.StrokeColour(Faded(kWhite, 0.6f));
        painter.LineWidth(2);
        painter.Begin();
        for (size_t i = 0; i < clip.runners.size(); ++i) {
            const PitchClip::Runner& man = clip.runners[i];
            if (!man.runs) continue;
            const Point at = PlaceOf(i), to = frame.At(*man.runs);
            const float far = std::max(std::hypot(to.x - at.x, to.y - at.y), 0.1f);
            const Point way{(to.x - at.x) / far, (to.y - at.y) / far};
            const float body = (man.hero ? 1.5f : 1.0f) * radius;
            for (const float side : {-1.0f, 0.0f, 1.0f}) {
                const double beat = 9 * look.clock + 1.9 * side;
                const float flies = look.motion ? kFlies * Pitch::Sine(beat) : 0;
                const float begins = (side == 0 ? body : 0.75f * body) + 4 + flies;
                const float ends = begins + (side == 0 ? kLong : kShort);
                const Point off{-way.y * side * kAside * body, way.x * side * kAside * body};
                painter.MoveTo(at.x + off.x - way.x * begins, at.y + off.y - way.y * begins);
                painter.LineTo(at.x + off.x - way.x * ends, at.y + off.y - way.y * ends);
            }
        }
        painter.Stroke();
    }

    Point PlaceOf(size_t runner) const {
        Point place = clip.runners[runner].At(second);
        if (look.sway > 0) {
            const double angle = 1.37 * static_cast<double>(runner) + 2.4 * look.clock;
            const float far = (clip.runners[runner].hero ? 0.14f : 0.26f) * look.sway;
            place.x += far * Pitch::Sine(0.85 * angle + 1.571);
            place.y += far * 0.8f * Pitch::Sine(angle);
        }
        return frame.At(place);
    }

    Point FacingOf(size_t runner) const {
        const Point way = clip.FacingOf(static_cast<int>(runner), second);
        return {way.x * frame.Way(), way.y * frame.Way()};
    }

    // A small beak shows where each of them looks.
    void PaintBeaks(int hero) {
        Painter& painter = brush.painter;
        painter.FillColour(Faded(kWhite, 0.62f));
        painter.Begin();
        for (size_t i = 0; i < clip.runners.size(); ++i) {
            if (static_cast<int>(i) == hero || clip.runners[i].keeper) continue;
            const Point at = PlaceOf(i), way = FacingOf(i);
            const float tip = radius + 4, foot = radius - 0.5f, half = 0.36f * radius;
            painter.MoveTo(at.x + way.x * tip, at.y + way.y * tip);
            painter.LineTo(at.x + way.x * foot - way.y * half, at.y + way.y * foot + way.x * half);
            painter.LineTo(at.x + way.x * foot + way.y * half, at.y + way.y * foot - way.x * half);
            painter.Close();
        }
        painter.Fill();
    }

    void PaintShirts(const std::vector<Point>& places, const Rgba& shirt, const Rgba& rim) {
        if (places.empty()) return;
        Painter& painter = brush.painter;
        brush.Discs(places, radius, Faded(shirt, 1));
        painter.StrokeColour(Faded(rim, rim.a));
        painter.LineWidth(1.7f);
        painter.Begin();
        for (const Point& place : places) {
            painter.MoveTo(place.x + radius - 0.4f, place.y);
            painter.Arc(place.x, place.y, radius - 0.4f, 0, 360);
        }
        painter.Stroke();
    }

    // His gloves show where he reaches.
    void PaintKeeper(size_t runner) {
        const PitchClip::Runner& man = clip.runners[runner];
        const Rgba shirt = look.kits.Side(man.own).keeper;
        const Point at = PlaceOf(runner), way = FacingOf(runner);
        const Point speed = man.Speed(second);
        const float dives = std::min(std::hypot(speed.x, speed.y) / 8, 1.0f);
        const float reach = radius * (1.06f + 0.35f * dives), glove = 0.34f * radius;
        for (const float hand : {-1.0f, 1.0f}) {
            const Point place{at.x + way.x * 2.5f - way.y * reach * hand,
                              at.y + way.y * 2.5f + way.x * reach * hand};
            brush.Disc({place.x, place.y + 1.5f}, glove, Faded({}, 0.35f));
            brush.Disc(place, glove, Faded(Colours::Chalk, 1));
        }
        PaintShirts({at}, shirt, KitColours::ContrastingRimFor(shirt));
    }

    // He lies on the grass, longer and flatter than he stood.
    void PaintLying(Point at, float size) {
        constexpr float kLength = 0.85f, kWidth = 0.74f, kRim = 2.2f;
        std::vector<Point> body;
        for (const float part : {-1.0f, -0.5f, 0.0f, 0.5f, 1.0f})
            body.push_back({at.x + part * kLength * size, at.y + 0.35f * part * size});
        brush.Discs(body, kWidth * size, Faded(Colours::Signal, 1));
        brush.Discs(body, kWidth * size - kRim, Faded(kHeroShirt, 1));
        PaintNumber(at, 0.85f * size);
    }

    void PaintHero(size_t runner) {
        const Point at = PlaceOf(runner);
        const float size = 1.3f * radius;
        if (clip.fallsAt > 0 && second > clip.fallsAt) return PaintLying(at, size);
        const Rgba light = look.perkHelps ? kGold : Colours::Signal;
        const float beat = look.motion ? 0.5f + 0.5f * Pitch::Sine(5.2 * look.clock) : 0.4f;
        brush.Glow(at, size * 3, Faded(light, 0.24f + 0.08f * beat));
        brush.Disc({at.x, at.y + 0.28f * size}, size, Faded({}, 0.42f));
        brush.Disc(at, size, Faded(kHeroShirt, 1));
        brush.Ring(at, size, Faded(light, 1), 2.4f);
        if (ball.carrier == static_cast<int>(runner))
            brush.Ring(at, size + 3, Faded(kWhite, 0.5f), 1.2f);
        PaintEnergy(at, size + 4.4f);
        PaintNumber(at, size);
        if (look.heroBooked) {
            const Rect card{at.x + 0.78f * size - 2.2f, at.y - 0.82f * size - 3.1f, 4.4f, 6.2f};
            brush.Box(card, Faded({0.988f, 0.827f, 0.2f}, 1));
        }
    }

    void PaintEnergy(Point at, float away) {
        const float energy = std::max(look.heroEnergy, 0.0f);
        if (energy >= 0.99f) return;
        const Rgba colour = look.heroEnergyTone == Parts::Tone::Bad    ? Rgba{0.95f, 0.3f, 0.28f}
                            : look.heroEnergyTone == Parts::Tone::Warn ? Rgba{0.98f, 0.72f, 0.18f}
                                                                       : Colours::Signal;
        Painter& painter = brush.painter;
        painter.StrokeColour(Faded(colour, 0.9f));
        painter.LineWidth(1.8f);
        painter.Begin();
        painter.Arc(at.x, at.y, away, -90, 360 * energy - 90);
        painter.Stroke();
    }

    void PaintNumber(Point at, float size) {
        if (look.heroNumber < 1) return brush.Disc(at, 0.34f * size, Faded(Colours::Signal, 1));
        PaintShirtNumber(brush.painter, at, size, look.heroNumber,
                         Faded(look.perkHelps ? kGold : Colours::Signal, 1));
    }

    // Where it came from in the last moment: only what flies leaves a trace.
    void PaintTail(float size) {
        if (ball.carrier >= 0 || !look.motion) return;
        constexpr int kParts = 7;
        constexpr float kMoment = 0.03f;
        Point to = frame.At(ball.place);
        for (int part = 1; part <= kParts; ++part) {
            const PitchClip::Ball was = clip.BallAt(second - kMoment * static_cast<float>(part));
            if (was.carrier >= 0) return;
            Point from = frame.At(was.place);
            const float left = 1 - static_cast<float>(part) / (kParts + 1);
            brush.Line(from, to, Faded(kWhite, 0.42f * left), 1.5f * size * left);
            to = from;
        }
    }

    const PitchBrush& brush;
    const PitchFrame& frame;
    const PitchClip& clip;
    const PlayersLook& look;
    const float second;
    const PitchClip::Ball ball;
    const float radius;
};

}  // namespace

void PaintShirtNumber(Painter& painter, Point at, float size, int shirtNumber, const Rgba& colour) {
    const std::string number = std::to_string(shirtNumber);
    constexpr float kWide = 4, kGap = 2, kHigh = 8, kThick = 1.5f;
    const float unit = size * 0.125f;
    const float width = static_cast<float>(number.size()) * (kWide + kGap) - kGap;
    painter.LineJoin(Painter::Join::Round);
    float x = at.x - width / 2 * unit;
    for (const char digit : number) {
        const Pen pen(painter, unit, {x, at.y - kHigh / 2 * unit});
        pen.Stroke(colour, kThick, kDigits[static_cast<size_t>(digit - '0')]);
        x += (kWide + kGap) * unit;
    }
    painter.LineJoin(Painter::Join::Miter);
}

void PaintPlayers(const PitchBrush& brush, const PitchFrame& frame, const PitchClip& clip,
                  float second, const PlayersLook& look) {
    PlayersPainter(brush, frame, clip, second, look).Paint();
}
void PaintBall(const PitchBrush& brush, const PitchFrame& frame, const PitchClip& clip,
               float second, const PlayersLook& look) {
    PlayersPainter(brush, frame, clip, second, look).PaintBall();
}
