#include "UI/Screens/Match/MomentumStrip.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "UI/Art/Colours.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Pitch/PitchKits.h"
#include "UI/Screens/Match/LiveMatch.h"

namespace {

constexpr Rgba kGround = Colours::Hex(0x10161A), kGood = Colours::Hex(0x4FDC93),
               kCard = Colours::Hex(0xFFD433), kBad = Colours::Hex(0xFF7A66);
constexpr float kFlashSeconds = 0.5f;

// Small swings stay visible.
float Depth(float value, float half) {
    return std::copysign(std::sqrt(std::abs(value)), value) * half;
}

void Disc(Painter& painter, Point centre, float radius, const Rgba& colour) {
    painter.FillColour(colour);
    painter.Circle(centre, radius);
    painter.Fill();
}

}  // namespace

MomentumStrip::MomentumStrip() : Element(ElementKind::Plain, "momentum") {
    IgnorePointer();
}

void MomentumStrip::Follow(const LiveMatch& match, const PitchKits& kits) {
    const MatchMomentum& momentum = match.Known().momentum;
    own = KitColours::Bright(kits.own.shirt);
    rival = KitColours::Bright(kits.rival.shirt);
    length = std::max(1, momentum.Length() - 1);
    samples.clear();
    for (int minute = 0; minute <= std::max(0, momentum.PlayedTo()); ++minute)
        samples.push_back(momentum.At(minute));
    marks.clear();
    for (const MatchNews& news : match.Told()) {
        if (news.answer && !news.answer->goal && news.answer->moment) {
            const bool won = news.answer->success || news.answer->penaltyWon;
            marks.push_back({news.answer->minute, won ? Mark::Won : Mark::Lost});
        }
        if (news.answer) continue;
        const MatchEvent& event = news.event;
        if (event.type == MatchEventType::TeamGoal)
            marks.push_back(
                {event.minute, event.chance && event.chance->byHero ? Mark::HeroGoal : Mark::Goal});
        if (event.type == MatchEventType::OpponentGoal)
            marks.push_back({event.minute, Mark::RivalGoal});
        if (news.card == MatchNews::Card::Yellow || news.card == MatchNews::Card::Red)
            marks.push_back(
                {event.minute, news.card == MatchNews::Card::Red ? Mark::Red : Mark::Yellow});
    }
    FlashNewGoal();
    const int enters = match.Setup().enterMinute;
    if (enters > 0 && match.Known().entered) marks.push_back({enters, Mark::CameOn});
    // What has been played before it was opened stands there at once.
    if (drawn < 0) drawn = static_cast<float>(samples.size()) - 1;
    Repaint();
}

void MomentumStrip::FlashNewGoal() {
    int count = 0;
    const Mark* last = nullptr;
    for (const Mark& mark : marks)
        if (mark.kind <= Mark::RivalGoal) {
            ++count;
            last = &mark;
        }
    if (const int before = std::exchange(goals, count); before < 0 || before >= count) return;
    if (UiMotion::InterfaceEnabled())
        flash = {static_cast<float>(last->minute), kFlashSeconds, last->kind != Mark::RivalGoal};
}

void MomentumStrip::Step(float seconds) {
    const float wanted = static_cast<float>(samples.size()) - 1;
    if (drawn >= wanted && flash.left <= 0) return;
    flash.left -= seconds;
    drawn += (wanted - drawn) * (1 - std::exp(-seconds / 0.07f));
    if (wanted - drawn < 0.05f) drawn = wanted;
    Repaint();
}

float MomentumStrip::ValueAt(float minute) const {
    const auto last = static_cast<int>(samples.size()) - 1;
    const auto at = [&](int index) {
        return samples[static_cast<size_t>(std::clamp(index, 0, last))];
    };
    const int first = static_cast<int>(minute);
    const float t = minute - static_cast<float>(first);
    const float a = at(first - 1), b = at(first), c = at(first + 1), d = at(first + 2);
    return 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t +
                   (3 * b - a - 3 * c + d) * t * t * t);
}

float MomentumStrip::Across(float minute, Size size) const {
    return size.width * minute / static_cast<float>(length);
}

void MomentumStrip::PaintSide(Painter& painter, Size size, bool isOwn, float from, float to) const {
    const float middle = size.height / 2, half = middle - 3;
    painter.Begin();
    painter.MoveTo(Across(from, size), middle);
    constexpr float kStep = 0.5f;
    for (float minute = from;; minute = std::min(minute + kStep, to)) {
        const float value = ValueAt(minute);
        painter.LineTo(Across(minute, size),
                       (value > 0) == isOwn ? middle - Depth(value, half) : middle);
        if (minute >= to) break;
    }
    painter.LineTo(Across(to, size), middle);
    painter.Close();
    painter.Fill();
}

void MomentumStrip::PaintFlash(Painter& painter, Size size) const {
    if (flash.left <= 0) return;
    painter.FillColour(Colours::Chalk.WithAlpha(0.8f * flash.left / kFlashSeconds));
    PaintSide(painter, size, flash.own, std::clamp(flash.minute - 2, 0.0f, drawn),
              std::min(flash.minute + 3, drawn));
}

void MomentumStrip::PaintMark(Painter& painter, Size size, const Mark& mark) const {
    const float x = std::clamp(Across(static_cast<float>(mark.minute), size), 8.0f, size.width - 8);
    const Point above{x, 10}, below{x, size.height - 10}, between{x, size.height / 2};
    switch (mark.kind) {
        case Mark::HeroGoal:
            Disc(painter, above, 8, Colours::Signal);
            Disc(painter, above, 6, kGround);
            return Disc(painter, above, 4, Colours::Chalk);
        case Mark::Goal:
            Disc(painter, above, 6, kGround);
            return Disc(painter, above, 4, Colours::Chalk);
        case Mark::RivalGoal:
            Disc(painter, below, 6, kGround);
            return Disc(painter, below, 4, Colours::Chalk);
        case Mark::Yellow:
        case Mark::Red:
            painter.FillColour(mark.kind == Mark::Red ? kBad : kCard);
            painter.Box({x - 3, size.height - 12, 6, 9});
            return painter.Fill();
        case Mark::CameOn:
            painter.FillColour(Colours::Signal);
            painter.Polygon({{x, 2}, {x + 5, 9}, {x - 5, 9}});
            return painter.Fill();
        default:
            Disc(painter, between, 5, kGround);
            Disc(painter, between, 3.2f, mark.kind == Mark::Won ? kGood : kBad);
            if (mark.kind == Mark::Lost) Disc(painter, between, 1.8f, kGround);  // hollow
    }
}

void MomentumStrip::Paint(Painter& painter, Size size) {
    if (samples.empty()) return;
    const float middle = size.height / 2;
    for (const bool isOwn : {true, false}) {
        painter.FillColour(isOwn ? own : rival);
        PaintSide(painter, size, isOwn, 0, drawn);
    }
    PaintFlash(painter, size);
    painter.StrokeColour(Colours::Chalk.WithAlpha(0.3f));
    painter.LineWidth(1);
    painter.Line({0, middle}, {size.width, middle});
    for (const int whistle : {45, 90, 105})
        if (whistle < length) {
            const float x = Across(static_cast<float>(whistle), size);
            painter.Line({x, 4}, {x, size.height - 4});
        }
    for (const Mark& mark : marks)
        if (static_cast<float>(mark.minute) <= drawn) PaintMark(painter, size, mark);
    const float now = std::clamp(Across(drawn, size), 1.0f, size.width - 1);
    painter.FillColour(Colours::Signal);
    painter.Box({now - 1, 0, 2, size.height});
    painter.Fill();
    Disc(painter, {now, middle - Depth(ValueAt(drawn), middle - 3)}, 4.5f, Colours::Signal);
}
