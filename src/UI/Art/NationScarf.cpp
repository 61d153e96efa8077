#include "UI/Art/NationScarf.h"

#include <algorithm>
#include <array>
#include <vector>

#include "Core/L.h"
#include "Platform/Random.h"
#include "Platform/Text.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/Colours.h"
#include "UI/Art/Shapes.h"

using Colours::Hex;

// ---- The stand ----

static constexpr Size kStand{390, 132};

FanRows::FanRows(const ClubIdentity& kit)
    : Element(ElementKind::Plain, "fan-rows"),
      cloth(ClubTheme::Of(kit).slab),
      trim(ClubTheme::Of(kit).trim) {
    IgnorePointer();
}

Element::Still FanRows::StillPicture() const {
    return {"fan rows" + Css(cloth) + Css(trim), kStand};
}

// It is cut off at the edges, not squeezed.
std::string FanRows::WriteStill(Size size) {
    constexpr std::string_view kTag = "<svg";
    return Element::WriteStill(size).insert(kTag.size(), " preserveAspectRatio=\"xMidYMin slice\"");
}

// Whoever is painted alike goes into one path.
void FanRows::Paint(Painter& painter, Size size) {
    constexpr float kSeat = 12.2f, kRow = 11, kHead = 2.9f;
    constexpr std::array kSkins = {Hex(0x8D6248), Hex(0xB98A6A), Hex(0x5D4030)};
    const std::array shirts = {cloth, trim, Hex(0x2A363E)};
    std::array<std::vector<Point>, 3> bodies, heads;
    Random random(77);
    for (int row = 0; static_cast<float>(row) * kRow < size.height; ++row)
        for (float x = row % 2 ? 4.1f : -2; x < size.width + kSeat; x += kSeat) {
            if (random.Next(16) == 0) continue;  // a seat is empty
            const Point at{x, static_cast<float>(row) * kRow + 5};
            const int shirt = random.Next(10);
            bodies[shirt < 6 ? 0 : shirt < 7 ? 1 : 2].push_back(at);
            heads[static_cast<size_t>(random.Next(3))].push_back(at);
        }
    const auto discs = [&](const std::vector<Point>& places, const Rgba& colour, float radius,
                           float lower) {
        Shapes(painter, {1, 1}, {0, lower}).Discs(colour, places, radius);
    };
    for (size_t i = 0; i < bodies.size(); ++i)
        discs(bodies[i], shirts[i], 4.8f, 7);
    for (size_t i = 0; i < heads.size(); ++i)
        discs(heads[i], kSkins[i], kHead, 0);
}

// ---- The scarf ----

namespace {

constexpr Size kScarf{390, 104};
constexpr float kLeft = 18, kRight = 372, kTop = 36, kSag = 40;

float HeightAt(float x) {
    const float share = (x - kLeft) / (kRight - kLeft);
    return kTop + 2 * kSag * share * (1 - share);
}

// A ribbon along the middle of the scarf.
void Band(Painter& painter, const Rgba& colour, float width) {
    painter.StrokeColour(colour);
    painter.LineWidth(width);
    painter.Begin();
    painter.MoveTo(kLeft, kTop);
    painter.QuadTo((kLeft + kRight) / 2, kTop + kSag, kRight, kTop);
    painter.Stroke();
}

}  // namespace

NationScarf::NationScarf(const ClubIdentity& kit, std::string_view name)
    : Element(ElementKind::Plain, "nation-scarf"),
      slab(ClubTheme::Of(kit).slab),
      trim(ClubTheme::Of(kit).trim),
      ink(ClubTheme::Of(kit).ink) {
    IgnorePointer();
    SetRole("img");
    SetSpokenName(name);
    Knit(L::ToUpperGame(name));
}

// Letter by letter: the scarf sags, and they with it.
void NationScarf::Knit(std::string_view name) {
    constexpr float kWide = 78, kTall = 15.4f;  // in shares of its width
    const auto letters = static_cast<float>(std::max<size_t>(1, Text::Length(name)));
    const float spread = letters > 9 ? 0.47f : 0.6f;  // of a letter's height, with its gap
    const float tall = std::min(kTall, kWide / (letters * spread));
    Element& word = New("nation-scarf__word");
    word.Set(Style::FontSize, Number(tall) + "cqw");
    word.Set(Style::Color, Css(ink));
    word.Set(Style::Width, Number(letters * spread * tall) + "cqw");
    for (float place = 0.5f; !name.empty(); ++place) {
        std::string letter;
        Text::Append(letter, Text::TakeCharacter(name));
        // From the middle, in shares of half the scarf.
        const float away = (place - letters / 2) * spread * tall / 50;
        Element& label = word.NewLabel("", letter);
        label.Set(Style::Transform, "translateY(" + Number(-5.1f * away * away) + "cqw) rotate(" +
                                        Number(-12.5f * away) + "deg)");
    }
}

Element::Still NationScarf::StillPicture() const {
    return {"nation scarf" + Css(slab) + Css(trim), kScarf};
}

void NationScarf::Paint(Painter& painter, Size) {
    constexpr float kStitch = 6, kRows = 5;
    // Fringes, ribbons, and the wool over them.
    painter.StrokeColour(trim);
    painter.LineWidth(3);
    painter.Begin();
    for (int thread = 0; thread < 9; ++thread) {
        const float y = 3 + static_cast<float>(thread) * 8, end = thread % 2 ? y + 3 : y - 1;
        painter.MoveTo(kLeft + 1, y);
        painter.LineTo(kLeft - 14, end);
        painter.MoveTo(kRight - 1, y);
        painter.LineTo(kRight + 14, end);
    }
    painter.Stroke();
    for (const auto& [colour, width] :
         {std::pair{trim, 74.0f}, {slab, 64.0f}, {trim, 58.0f}, {slab, 54.0f}})
        Band(painter, colour, width);
    painter.StrokeColour(Rgba{0, 0, 0, 0.16f});
    painter.LineWidth(1.3f);
    painter.Begin();
    for (float x = kLeft; x < kRight - kStitch / 2; x += kStitch)
        for (float y = HeightAt(x) - 34; y < HeightAt(x) + 32; y += kRows) {
            painter.MoveTo(x, y);
            painter.LineTo(x + kStitch / 2, y + 2.6f);
            painter.LineTo(x + kStitch, y);
        }
    painter.Stroke();
    painter.StrokeColour(Rgba{0, 0, 0, 0.09f});
    painter.LineWidth(9);  // folds
    painter.Begin();
    for (const auto& [x, bend] : {std::pair{60.0f, 8.0f}, {196.0f, 6.0f}, {330.0f, -8.0f}}) {
        painter.MoveTo(x, HeightAt(x) - 33);
        painter.QuadTo(x + bend, HeightAt(x), x - bend / 2, HeightAt(x) + 33);
    }
    painter.Stroke();
}
