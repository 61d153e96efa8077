#include "UI/Pitch/PitchEffects.h"

#include <algorithm>
#include <cmath>
#include <numbers>

using Pitch::Noise;

namespace {

constexpr Rgba kGold{1, 0.847f, 0.4f}, kInfo{0.369f, 0.831f, 1}, kWhite{1, 1, 1};
constexpr float kCardSeconds = 1.65f, kPi = std::numbers::pi_v<float>;

void FallTo0(float& value, float byEachSecond, float seconds) {
    value = std::max(0.0f, value - byEachSecond * seconds);
}

}  // namespace

void PitchEffects::Shock(float pixels, float seconds) {
    if (shakeTime > 0.05f && pixels < shake) return;
    shake = pixels;
    shakeTime = shakeSeconds = seconds;
}

void PitchEffects::Burst(Point place, const Rgba& colour, float seconds) {
    ring = {place, colour, 0, seconds};
}

void PitchEffects::Flash(const Rgba& colour, float alpha) {
    flashColour = colour;
    flash = std::max(flash, alpha);
}

Rgba PitchEffects::Happen(const PitchClip::Beat& beat, bool good, const PitchKits& kits) {
    const bool gold = beat.kind == PitchBeat::Post || beat.kind == PitchBeat::Bar ||
                      beat.kind == PitchBeat::Offside;
    const Rgba colour = beat.kind == PitchBeat::Save ? kInfo : gold ? kGold : good ? kGood : kBad;
    switch (beat.kind) {
        case PitchBeat::Net:
            net = 1;
            rightNet = beat.place.x > Pitch::kCentreSpot.x;
            netPlace = beat.place.y;
            joy = 1;
            ownJoy = good;
            Burst(beat.place, colour, 0.54f);
            Shock(4, 0.32f);
            ThrowSparks(good, kits);
            Flash(colour, 0.78f);
            break;
        case PitchBeat::Save:
            Burst(beat.place, colour, 0.45f);
            Shock(2.2f, 0.18f);
            break;
        case PitchBeat::Post:
        case PitchBeat::Bar:
            Burst(beat.place, colour, 0.5f);
            Shock(3.2f, 0.25f);
            break;
        case PitchBeat::Foul:
            Burst(beat.place, kGold, 0.7f);
            Shock(4, 0.4f);
            Flash(kGold, 0.78f);
            break;
        case PitchBeat::Miss:
        case PitchBeat::Over:
        case PitchBeat::Offside:
            break;
        case PitchBeat::Interception:
        case PitchBeat::Clearance:
            Burst(beat.place, colour, 0.42f);
            if (!good) Flash(colour, 0.55f);
            break;
        case PitchBeat::Tackle:
            if (!good) Flash(colour, 0.55f);
            [[fallthrough]];
        default:
            Burst(beat.place, colour, 0.42f);
            Shock(1.8f, 0.15f);
            break;
    }
    return colour;
}

// Out of the goal, towards the middle.
void PitchEffects::ThrowSparks(bool own, const PitchKits& kits) {
    const float way = rightNet ? -1 : 1;
    int number = 0;
    for (Spark& spark : sparks) {
        const auto i = static_cast<float>(number++);
        const float angle = 2.3f * i / 18 - 1.15f, speed = 14 + 20 * Noise(i, 1);
        spark = {{rightNet ? 103.8f : 1.2f, netPlace - 3 + 6 * Noise(i, 2)},
                 {way * speed * std::cos(angle), speed * std::sin(angle)},
                 0,
                 0.55f + 0.5f * Noise(i, 3),
                 1.8f + 1.6f * Noise(i, 4),
                 number % 3 == 1   ? kWhite
                 : number % 2 == 0 ? kits.Side(own).shirt
                 : own             ? kGood
                                   : kGold};
    }
}

void PitchEffects::ShowCard(Point place, bool red) {
    card = {place, red, kCardSeconds};
    if (red) Shock(2.6f, 0.22f);
}

void PitchEffects::Celebrate(bool bigMatch) {
    paper = paperSeconds = bigMatch ? 2.8f : 1.9f;
    Flash(bigMatch ? kGold : kGood, 0.85f);
}

void PitchEffects::Step(float seconds, bool motion) {
    clock += seconds;
    FallTo0(net, 1.1f, seconds);
    FallTo0(joy, 0.34f, seconds);
    FallTo0(flash, 1.15f, seconds);
    FallTo0(card.left, 1, seconds);
    FallTo0(paper, 1, seconds);
    FallTo0(shakeTime, 1, seconds);
    ring.age += seconds;
    if (!motion) shakeTime = 0;
    const float slower = std::exp(-2.8f * seconds);
    for (Spark& spark : sparks) {
        spark.age += motion ? seconds : spark.life;
        spark.place.x += spark.speed.x * seconds;
        spark.place.y += spark.speed.y * seconds;
        spark.speed = {spark.speed.x * slower, spark.speed.y * slower};
    }
}

bool PitchEffects::IsQuiet() const {
    return net + joy + flash + card.left + paper + shakeTime <= 0 && ring.age >= ring.seconds;
}

Point PitchEffects::Shake() const {
    if (shakeTime <= 0) return {};
    const float left = shakeTime / shakeSeconds, far = shake * left * left;
    return {far * Pitch::Sine(clock * 58.8), 0.72f * far * Pitch::Sine(clock * 76.4 + 1.571)};
}

// The ball pushes the net out, and it swings back.
void PitchEffects::PaintNet(const PitchBrush& brush, const PitchFrame& frame) const {
    if (net <= 0) return;
    const float line = rightNet ? Pitch::kLength : 0, out = rightNet ? 1 : -1;
    const float back = line + out * Pitch::kNetDepth;
    const float bulge = out * 2.6f * net * net * std::abs(std::cos(2.2f * kPi * (1 - net)));
    Painter& painter = brush.painter;
    const auto at = [&](float x, float y) { return frame.At({x, y}); };
    const Point first = at(line, Pitch::kNearPost), last = at(line, Pitch::kFarPost);
    const Point top = at(back, Pitch::kNearPost), bottom = at(back, Pitch::kFarPost);
    const float hit = std::clamp(netPlace, 31.5f, 36.5f);
    const auto trace = [&] {
        const Point push = at(back + 2 * bulge, hit);
        painter.Begin();
        painter.MoveTo(first.x, first.y);
        painter.LineTo(top.x, top.y);
        painter.QuadTo(push.x, push.y, bottom.x, bottom.y);
        painter.LineTo(last.x, last.y);
    };
    painter.FillColour({0.03f, 0.08f, 0.08f, 0.92f});
    trace();
    painter.Fill();
    painter.StrokeColour({1, 1, 1, 0.4f});
    painter.LineWidth(0.8f);
    painter.Begin();
    for (int i = 1; i < 8; ++i) {
        const float y = Pitch::kNearPost + 7.32f * static_cast<float>(i) / 8;
        const float deep = 1 - std::abs(y - hit) / 5;
        const Point from = at(line, y), to = at(back + bulge * std::max(deep, 0.2f), y);
        painter.MoveTo(from.x, from.y);
        painter.LineTo(to.x, to.y);
    }
    for (int i = 1; i < 3; ++i) {
        const float x = line + (back - line) * static_cast<float>(i) / 3;
        const Point from = at(x, Pitch::kNearPost), to = at(x, Pitch::kFarPost);
        const Point push = at(x + bulge * static_cast<float>(i) * 0.6f, hit);
        painter.MoveTo(from.x, from.y);
        painter.QuadTo(push.x, push.y, to.x, to.y);
    }
    painter.Stroke();
    painter.StrokeColour(kWhite);
    painter.LineWidth(2.2f);
    trace();
    painter.Stroke();
}

void PitchEffects::PaintUnder(const PitchBrush& brush, const PitchFrame& frame) const {
    PaintNet(brush, frame);
}

void PitchEffects::PaintCard(const PitchBrush& brush, const PitchFrame& frame) const {
    if (card.left <= 0) return;
    const float alpha = std::min(card.left / 0.45f, 1.0f), risen = 1 - card.left / kCardSeconds;
    const Point at = frame.At(card.place);
    const Rect shape{at.x - 5, at.y - 22 - 7 * risen, 10, 14};
    brush.Box({shape.x - 1, shape.y - 1, shape.width + 2, shape.height + 2},
              {0, 0, 0, 0.7f * alpha});
    brush.Box(
        shape,
        (card.red ? Rgba{0.937f, 0.267f, 0.267f} : Rgba{0.988f, 0.827f, 0.2f}).WithAlpha(alpha));
}

void PitchEffects::PaintPaper(const PitchBrush& brush, const PitchFrame& frame,
                              const Rgba& own) const {
    if (paper <= 0) return;
    const float fallen = 1 - paper / paperSeconds, alpha = 0.9f * std::min(paper / 0.75f, 1.0f);
    for (int i = 0; i < 44; ++i) {
        const auto k = static_cast<float>(i);
        const float x = frame.size.width * Noise(k, 11) + 9 * Pitch::Sine(7 * fallen + 1.3 * i);
        const float y = frame.size.height * (1.25f * fallen * (0.7f + 0.6f * Noise(k, 12)) +
                                             0.9f * Noise(k, 13) - 0.55f);
        const float turn = 2 + 1.8f * Pitch::Sine(9 * clock + i);
        const Rgba& colour = i % 3 == 0 ? kGood : i % 3 == 1 ? own : kGold;
        brush.Box({x, y, 4.5f, std::abs(turn)}, colour.WithAlpha(alpha));
    }
}

void PitchEffects::PaintOver(const PitchBrush& brush, const PitchFrame& frame,
                             const PitchKits& kits) const {
    if (ring.age < ring.seconds) {
        const float passed = ring.age / ring.seconds, left = (1 - passed) * (1 - passed);
        brush.Ring(frame.At(ring.place), 5 + 20 * (1 - left),
                   ring.colour.WithAlpha(0.85f * (1 - passed)), 2.8f - 1.8f * passed);
    }
    for (const Spark& spark : sparks) {
        if (spark.age >= spark.life) continue;
        const float passed = spark.age / spark.life;
        brush.Disc(frame.At(spark.place), (1 - 0.45f * passed) * spark.size,
                   spark.colour.WithAlpha(0.92f * (1 - passed) * (1 - passed)));
    }
    PaintCard(brush, frame);
    PaintPaper(brush, frame, kits.own.shirt);
    if (flash > 0.01f) {
        brush.painter.StrokeColour(flashColour.WithAlpha(0.65f * flash));
        brush.painter.LineWidth(2.5f);
        brush.painter.Box({1.5f, 1.5f, frame.size.width - 3, frame.size.height - 3});
        brush.painter.Stroke();
    }
}
