#include "UI/Art/Celebration.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "Platform/Random.h"
#include "Platform/Text.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/Colours.h"
#include "UI/Art/Shapes.h"

using Colours::Hex;
using Colours::Mix;

namespace {

constexpr Rgba kBlack{}, kWhite{1, 1, 1}, kNight = Hex(0x070B10);
constexpr float kPi = std::numbers::pi_v<float>;
// In shares of the picture's width.
constexpr float kTurf = 0.277f, kBoards = 0.082f;  // at the foot of the picture

class Chance {
public:
    explicit Chance(int seed) : random(seed) {}
    float operator()() { return static_cast<float>(random.NextDouble()); }

private:
    Random random;
};

// ---- The stand ----

class StandPainter {
public:
    StandPainter(Painter& painter, Size size, const ClubIdentity& club, const ClubIdentity& host)
        : painter(painter),
          size(size),
          unit(size.width / 390),
          colours(ClubTheme::Of(club)),
          boards(ClubTheme::Of(host).slab),
          light{size.width / 2, size.height * 0.48f} {}

    void Paint() {
        Box({0, 0, size.width, size.height}, kNight);
        PaintFans();
        PaintGround();
        PaintDarkness();
        PaintRays();
        PaintFlashes();
    }

private:
    // Whoever is painted alike goes into one path.
    static constexpr size_t kSteps = 6, kShirts = 3, kSkins = 4;
    struct Row {
        std::array<std::array<std::vector<Point>, kSteps>, kShirts> bodies, arms;
        std::array<std::array<std::vector<Point>, kSteps>, kSkins> heads;
    };

    void Box(const Rect& rect, const Rgba& colour) {
        painter.FillColour(colour);
        painter.Box(rect);
        painter.Fill();
    }

    // How much of the light reaches them, in steps.
    size_t LitAt(Point place) const {
        const float away = std::hypot((place.x - light.x) / (size.width * 0.8f),
                                      (place.y - light.y) / (size.height * 0.38f));
        const float lit = std::pow(std::max(0.0f, 1 - away), 0.8f);
        return std::min(kSteps - 1, static_cast<size_t>(lit * static_cast<float>(kSteps)));
    }

    // Larger towards the pitch.
    void PaintFans() {
        const float board = size.height - (kTurf + kBoards) * size.width;
        float head = 2.4f * unit;
        for (float y = 6 * unit; y < board + 20 * unit; y += head * 2.35f, head *= 1.03f) {
            Row row;
            for (float x = -head * 3 * chance(); x < size.width + head; x += head * 2.6f)
                Seat(row, {x + (chance() - 0.5f) * head, y + (chance() - 0.5f) * head * 0.9f});
            PaintRow(row, head);
        }
    }

    void Seat(Row& row, Point place) {
        const size_t lit = LitAt(place);
        const float kind = chance();
        const size_t shirt = kind < 0.66f ? 0 : kind < 0.8f ? 1 : 2;
        row.bodies[shirt][lit].push_back(place);
        if (chance() < 0.36f) row.arms[shirt][lit].push_back(place);
        row.heads[static_cast<size_t>(chance() * kSkins)][lit].push_back(place);
    }

    void PaintRow(const Row& row, float head) {
        const std::array shirts = {colours.cloth, colours.trim, Hex(0x26323D)};
        constexpr std::array skins = {Hex(0xC99A7A), Hex(0x8A5B41), Hex(0x5C3D2E), Hex(0xE0B898)};
        const auto shade = [](const Rgba& colour, size_t step, float dark, float gains) {
            const float lit = static_cast<float>(step) / (kSteps - 1);
            return Mix(colour, kBlack, dark - gains * lit);
        };
        for (size_t shirt = 0; shirt < kShirts; ++shirt)
            for (size_t lit = 0; lit < kSteps; ++lit) {
                const Rgba colour = shade(shirts[shirt], lit, 0.84f, shirt == 0 ? 0.7f : 0.58f);
                Discs(row.bodies[shirt][lit], head * 1.4f, colour, head * 1.9f);
                Arms(row.arms[shirt][lit], head, colour);
            }
        for (size_t skin = 0; skin < kSkins; ++skin)
            for (size_t lit = 0; lit < kSteps; ++lit)
                Discs(row.heads[skin][lit], head * 0.82f, shade(skins[skin], lit, 0.86f, 0.5f), 0);
    }

    void Discs(const std::vector<Point>& places, float radius, const Rgba& colour, float lower) {
        if (!places.empty()) Shapes(painter, {1, 1}, {0, lower}).Discs(colour, places, radius);
    }

    void Arms(const std::vector<Point>& places, float head, const Rgba& colour) {
        if (places.empty()) return;
        painter.StrokeColour(colour);
        painter.LineWidth(head * 0.6f);
        painter.Begin();
        for (const Point& place : places)
            for (const float side : {-1.0f, 1.0f}) {
                painter.MoveTo(place.x + side * head, place.y + head * 1.3f);
                painter.LineTo(place.x + side * head * 1.25f, place.y - head * 1.4f);
            }
        painter.Stroke();
    }

    void PaintGround() {
        const float turf = size.height - kTurf * size.width, high = kBoards * size.width;
        Box({0, turf - high, size.width, high}, Mix(boards, kBlack, 0.45f));
        Box({0, turf - high, size.width, 1.5f * unit}, kWhite.WithAlpha(0.2f));
        painter.FillGradient({0, turf}, {0, size.height}, Hex(0x237049), Hex(0x0B2C1E));
        painter.Box({0, turf, size.width, size.height - turf});
        painter.Fill();
    }

    // Above, behind the word.
    void PaintDarkness() {
        const Rgba dark = Hex(0x05090E);
        painter.FillGradient({0, 0}, {0, size.height * 0.42f}, dark.WithAlpha(0.86f),
                             dark.WithAlpha(0));
        painter.Box({0, 0, size.width, size.height * 0.42f});
        painter.Fill();
    }

    // Hard rays, cut like the sheen on the shirts.
    void PaintRays() {
        constexpr int kRays = 18;
        const Rgba bright = Mix(colours.slab, kWhite, 0.6f);
        for (int i = 0; i < kRays; ++i) {
            const float angle = static_cast<float>(i) / kRays * 2 * kPi + 0.1f;
            const float half = i % 3 ? 0.075f : 0.12f;
            painter.FillGlow(light, size.width * 0.95f, bright.WithAlpha(0.26f),
                             bright.WithAlpha(0));
            painter.Begin();
            painter.MoveTo(light.x, light.y);
            for (const float edge : {angle - half, angle + half})
                painter.LineTo(light.x + std::cos(edge) * size.height,
                               light.y + std::sin(edge) * size.height);
            painter.Fill();
        }
        Glow(light, size.width * 0.6f, Mix(colours.slab, kWhite, 0.55f), 0.62f);
    }

    void PaintFlashes() {
        const Rgba near = Mix(colours.slab, kWhite, 0.8f);
        for (const Point place : {Point{0.07f, 0.7f}, {0.93f, 0.6f}, {0.9f, 0.78f}}) {
            const Point at{size.width * place.x, size.height * place.y};
            Glow(at, 66 * unit, near, 0.5f);
            Glow(at, 14 * unit, kWhite, 1);
        }
        for (int i = 0; i < 22; ++i)
            Glow({size.width * chance(), size.height * (0.3f + 0.44f * chance())},
                 (2.5f + 7 * chance()) * unit, kWhite, 0.9f);
    }

    void Glow(Point centre, float radius, const Rgba& colour, float alpha) {
        painter.FillGlow(centre, radius, colour.WithAlpha(alpha), colour.WithAlpha(0));
        painter.Box({centre.x - radius, centre.y - radius, 2 * radius, 2 * radius});
        painter.Fill();
    }

    Painter& painter;
    const Size size;
    const float unit;  // a pixel of a phone that is 390 wide
    const ClubTheme::Colours colours;
    const Rgba boards;
    const Point light;
    Chance chance{77};
};

}  // namespace

FansArt::FansArt(const ClubIdentity& club, const ClubIdentity& host)
    : Element(ElementKind::Plain, "fans-art"), club(club), host(host) {
    IgnorePointer();
}

void FansArt::Paint(Painter& painter, Size size) {
    StandPainter(painter, size, club, host).Paint();
}

ScorerArt::ScorerArt(std::string_view name, int number)
    : Element(ElementKind::Plain, "scorer-art") {
    IgnorePointer();
    Element& printed = NewLabel("scorer-art__name t-verb", name);
    // In shares of the picture's width: a long name is printed smaller.
    const auto letters = static_cast<float>(std::max<size_t>(1, Text::Length(name)));
    printed.Set(Style::FontSize, Number(std::min(11.4f, 88 / letters)) + "cqw");
    if (number > 0) NewLabel("scorer-art__number t-kit", std::to_string(number));
}

TornPaper::TornPaper(const ClubIdentity& club)
    : Element(ElementKind::Plain, "torn-paper"), club(club) {
    IgnorePointer();
}

Element::Still TornPaper::StillPicture() const {
    const ClubTheme::Colours colours = ClubTheme::Of(club);
    constexpr Size kPhone{390, 762};
    return {"torn paper" + Css(colours.slab) + Css(colours.trim), kPhone};
}

// It fills the card on every phone, or it would lie on the word.
std::string TornPaper::WriteStill(Size size) {
    constexpr std::string_view kTag = "<svg";
    return Element::WriteStill(size).insert(kTag.size(), " preserveAspectRatio=\"none\"");
}

void TornPaper::Paint(Painter& painter, Size size) {
    const ClubTheme::Colours colours = ClubTheme::Of(club);
    Chance chance(911);
    const auto scrap = [&](Point at, float length) {
        const float turn = chance() * 2 * kPi, flat = 0.4f + 0.6f * chance(), kind = chance();
        painter.FillColour(kind < 0.6f    ? Colours::Chalk
                           : kind < 0.85f ? Mix(colours.slab, kWhite, 0.35f)
                                          : colours.trim);
        painter.Begin();
        for (const Point corner :
             {Point{-1, -0.6f}, {1, -0.6f}, {0.8f, 0}, {1, 0.6f}, {-1, 0.6f}, {-0.8f, 0}}) {
            const float x = corner.x * length, y = corner.y * length * flat;
            const Point place{at.x + x * std::cos(turn) - y * std::sin(turn),
                              at.y + x * std::sin(turn) + y * std::cos(turn)};
            corner.x == -1 && corner.y < 0 ? painter.MoveTo(place.x, place.y)
                                           : painter.LineTo(place.x, place.y);
        }
        painter.Close();
        painter.Fill();
    };
    for (int i = 0; i < 150; ++i) {
        const Point at{size.width * chance(), size.height * (0.32f + 0.54f * chance())};
        const float aside = std::abs(at.x - size.width / 2) / size.width;
        const bool byHisHead = at.y < size.height * 0.44f;
        const float length = 3 + 5 * chance();
        if (byHisHead ? aside > 0.13f && aside < 0.33f
                      : aside > (at.y > size.height * 0.58f ? 0.29f : 0.46f))
            scrap(at, length);
    }
    for (const Point near : {Point{0.07f, 0.58f}, {0.955f, 0.5f}, {0.955f, 0.76f}, {0.045f, 0.77f}})
        scrap({size.width * near.x, size.height * near.y}, 13);
}
