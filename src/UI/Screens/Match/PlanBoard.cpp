#include "UI/Screens/Match/PlanBoard.h"

#include <algorithm>
#include <array>

#include "UI/Art/Colours.h"
#include "UI/Pitch/PitchBrush.h"

using Colours::Hex;

namespace {

constexpr Rgba kWhite{1, 1, 1};

struct Place {
    std::string_view position;
    Point metres;  // when they defend
};
constexpr std::array kPlaces = {Place{"lb", {16, 10}},
                                Place{"cb", {13, 26}},
                                Place{"", {13, 42}},
                                Place{"rb", {16, 58}},
                                Place{"cm", {32, 18}},
                                Place{"defensive_mid", {28, 34}},
                                Place{"attacking_mid", {32, 50}},
                                Place{"lw", {49, 12}},
                                Place{"st", {54, 34}},
                                Place{"rw", {50, 56}}};

float Forward(MatchTempo tempo) {
    return tempo == MatchTempo::Attack ? 31.0f : tempo == MatchTempo::Balanced ? 15.0f : 0;
}

Point MetresOf(size_t place, MatchTempo tempo) {
    const Point metres = kPlaces[place].metres;
    return {metres.x + Forward(tempo), metres.y};
}

}  // namespace

PlanBoard::PlanBoard(MatchTempo tempo, std::string_view positionId, int number, const PitchKit& kit)
    : Element(ElementKind::Plain, "plan-board"), tempo(tempo), kit(kit) {
    IgnorePointer();
    const auto found = std::find_if(kPlaces.begin(), kPlaces.end(), [&](const Place& place) {
        return place.position == positionId;
    });
    constexpr size_t kStriker = 8;
    hero = found == kPlaces.end() ? kStriker : static_cast<size_t>(found - kPlaces.begin());
    if (number < 1) return;
    Element& printed = NewLabel("plan-board__number t-value", std::to_string(number));
    const Point metres = MetresOf(hero, tempo);
    printed.Set(Style::Left, Percent(metres.x / Pitch::kLength * 100));
    printed.Set(Style::Top, Percent(metres.y / Pitch::kWidth * 100));
}

void PlanBoard::Paint(Painter& painter, Size size) {
    const PitchBrush brush{painter};
    const auto at = [size](Point metres) {
        return Point{metres.x / Pitch::kLength * size.width,
                     metres.y / Pitch::kWidth * size.height};
    };
    constexpr int kStripes = 12;
    const float stripe = size.width / kStripes;
    for (int i = 0; i < kStripes; ++i)
        brush.Box({stripe * static_cast<float>(i), 0, stripe + 0.5f, size.height},
                  i % 2 ? Hex(0x135036) : Hex(0x0E4029));

    // The third that the plan is about.
    const float third = size.width / 3;
    brush.Box({third * static_cast<float>(2 - static_cast<int>(tempo)), 0, third, size.height},
              Colours::Chalk.WithAlpha(0.2f));

    painter.StrokeColour(kWhite.WithAlpha(0.4f));
    painter.LineWidth(1.6f);
    for (const Rect& box : {Rect{1.5f, 3, 102, 62}, {1.5f, 14, 15, 40}, {88.5f, 14, 15, 40}}) {
        const Point corner = at({box.x, box.y}), end = at({box.x + box.width, box.y + box.height});
        painter.Box({corner.x, corner.y, end.x - corner.x, end.y - corner.y});
        painter.Stroke();
    }
    painter.Line(at({52.5f, 3}), at({52.5f, 65}));
    brush.Ring(at(Pitch::kCentreSpot), 17, kWhite.WithAlpha(0.4f), 1.6f);

    std::vector<Point> men, shadows;
    for (size_t i = 0; i < kPlaces.size(); ++i) {
        if (i == hero) continue;
        men.push_back(at(MetresOf(i, tempo)));
        shadows.push_back({men.back().x, men.back().y + 2});
    }
    brush.Discs(shadows, 6.4f, Rgba{0, 0, 0, 0.4f});
    brush.Discs(men, 6.8f, kit.rim);
    brush.Discs(men, 5.2f, kit.shirt);
    const Point own = at(MetresOf(hero, tempo));
    brush.Disc(own, 11, Colours::Signal);
    brush.Disc(own, 8.8f, Hex(0x0D211A));
}
