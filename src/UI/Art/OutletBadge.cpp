#include "UI/Art/OutletBadge.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numbers>
#include <span>

#include "Data/LifeDefs.h"
#include "Platform/Hash.h"
#include "Platform/Text.h"
#include "UI/Art/Colours.h"

namespace {

using Layout = OutletBadge::LayoutKind;
using Mark = OutletBadge::BrandMark;
constexpr uint32_t kWhite = 0xFFFFFF;
constexpr float kSize = 100;  // it is drawn once and stretched

struct Outlet {
    const char *country, *monogram;
    uint32_t bg, accent, ink;
    Layout layout;
};
constexpr Outlet kOutlets[] = {
    {"eng", "CF", 0x0B2545, 0xD92638, kWhite, Layout::Diagonal},
    {"esp", "DG", 0xC8102E, 0x11151C, kWhite, Layout::TopBar},
    {"ita", "PQ", 0xF2B8B5, 0x1A1E26, 0x14181F, Layout::TopBar},
    {"ger", "BW", 0x14181F, 0xE11D2E, kWhite, Layout::SideStripe},
    {"fra", "CF", 0x111318, 0xE62229, kWhite, Layout::BottomBand},
    {"por", "DR", 0x0E4A35, 0xE8B931, kWhite, Layout::CornerTag},
    {"bra", "GG", 0x0E6B3A, 0xF5C518, kWhite, Layout::Diagonal},
    {"arg", "EP", 0x3898D8, 0x0D1B2A, kWhite, Layout::TopBar},
    {"ned", "VK", 0xE86314, 0x101826, kWhite, Layout::SideStripe},
    {"tur", "TG", 0x9E1422, 0xF0C243, kWhite, Layout::Frame},
    {"rus", "SH", 0x14336B, 0xD92B3A, kWhite, Layout::BottomBand},
    {"ukr", "KT", 0x12479E, 0xF5C71A, kWhite, Layout::BottomBand},
    {"usa", "PD", 0x12161E, 0xC8FF2F, kWhite, Layout::Frame},
    {"mex", "LC", 0x0C4F32, 0xD42632, kWhite, Layout::Diagonal},
    {"jpn", "KS", 0xEDEAE1, 0xC91C2A, 0x12161E, Layout::TopBar},
    {"bel", "CB", 0x171A21, 0xF0B429, kWhite, Layout::CornerTag},
    {"sco", "TT", 0x0E2A54, 0xE9E5D9, kWhite, Layout::Frame},
    {"pol", "GB", 0xB81D33, 0xF2EFE6, kWhite, Layout::SideStripe},
};
constexpr Outlet kWorldOutlet = {"", "WF", 0x101824, 0xE6B83A, kWhite, Layout::Frame};
constexpr std::string_view kWorldTitle = "World Football";

OutletBadge::StyleSpec SpecOf(const Outlet& outlet) {
    return {outlet.monogram, outlet.bg, outlet.accent, outlet.ink, outlet.layout};
}

// ---- Brands ----

struct Palette {
    uint32_t bg, accent;
};
constexpr Palette kKit[] = {{0x141820, 0xC8FF2F}, {0x2A1419, 0xFF5A4D}, {0x10233C, 0x60A5FA}};
constexpr Palette kDrink[] = {{0x0E2F36, 0x38E5D8}, {0x2F1F0E, 0xFFB020}, {0x2F101A, 0xFF4D6D}};
constexpr Palette kTech[] = {{0x161D2E, 0x60A5FA}, {0x211936, 0xC084FC}, {0x12262E, 0x4ECDC4}};
constexpr Palette kMoney[] = {{0x102B20, 0x5EE096}, {0x271F10, 0xF5C518}, {0x131D30, 0xE6B83A}};
constexpr Palette kOthers[] = {{0x112540, 0xC8FF2F}, {0x2B1638, 0xF4B942}, {0x103538, 0x4ECDC4},
                               {0x36161C, 0xFF6A5A}, {0x182230, 0x60A5FA}, {0x282112, 0xF5C518},
                               {0x123022, 0x6FE39F}, {0x1F1C2E, 0xC084FC}};

struct Brand {
    const char* prefix;
    Mark mark;
    std::span<const Palette> palettes;
};
// In the order of `SponsorCategory`.
const Brand kBrands[] = {{"kit_", Mark::Kit, kKit},
                         {"drink_", Mark::Drink, kDrink},
                         {"tech_", Mark::Tech, kTech},
                         {"money_", Mark::Money, kMoney},
                         {"", Mark::None, kOthers}};

const Brand& BrandOf(std::string_view key) {
    const std::string lower = Text::Lower(key);
    return *std::find_if(std::begin(kBrands), std::end(kBrands),
                         [&](const Brand& brand) { return lower.starts_with(brand.prefix); });
}

bool IsArticle(std::string_view word) {
    for (const char* article : {"The", "Le", "La", "Il", "El", "De"})
        if (Text::EqualsIgnoreCase(word, article)) return true;
    return false;
}

std::string Monogram(std::string_view title) {
    std::string spaced = Text::Replace(title, "·", " ");
    std::replace(spaced.begin(), spaced.end(), '-', ' ');
    std::vector<std::string> words = Text::Split(spaced, ' ');
    std::erase(words, "");
    if (words.empty()) return "★";
    if (words.size() > 2 && IsArticle(words[0])) words.erase(words.begin());
    return Text::Upper(words.size() > 1 ? Text::First(words[0], 1) + Text::First(words[1], 1)
                                        : Text::First(words[0], 2));
}

// ---- Drawing ----

void Fill(Painter& painter, const Rect& rect) {
    painter.Box(rect);
    painter.Fill();
}
void Fill(Painter& painter, const std::vector<Point>& points) {
    painter.Polygon(points);
    painter.Fill();
}

void DrawLayout(Painter& painter, Layout layout) {
    switch (layout) {
        case Layout::TopBar:
            return Fill(painter, Rect{0, 0, 100, 22});
        case Layout::Diagonal:
            Fill(painter, {{58, 0}, {100, 0}, {100, 42}});
            return Fill(painter, {{0, 74}, {26, 100}, {0, 100}});
        case Layout::Frame:
            painter.LineWidth(5.5f);
            painter.Box({10, 10, 80, 80});
            return painter.Stroke();
        case Layout::SideStripe:
            return Fill(painter, Rect{0, 0, 20, 100});
        case Layout::BottomBand:
            return Fill(painter, Rect{0, 78, 100, 22});
        case Layout::CornerTag:
            Fill(painter, {{0, 0}, {42, 0}, {0, 42}});
            return Fill(painter, Rect{0, 86, 100, 14});
    }
}

void DrawTechMark(Painter& painter) {
    constexpr float kRadius = 36;
    std::vector<Point> corners;
    for (int i = 0; i < 6; ++i) {
        const float angle = static_cast<float>(60 * i - 30) * std::numbers::pi_v<float> / 180;
        corners.push_back({50 + kRadius * std::cos(angle), 50 + kRadius * std::sin(angle)});
    }
    painter.Polygon(corners);
    painter.Stroke();
    painter.Circle({50, 50}, 0.36f * kRadius);
    painter.Fill();
}

// Faint, under the initials.
void DrawMark(Painter& painter, Mark mark, const Rgba& accent) {
    painter.FillColour(accent.WithAlpha(0.24f));
    painter.StrokeColour(accent.WithAlpha(0.34f));
    painter.LineWidth(4);
    switch (mark) {
        case Mark::Kit:
            return Fill(painter, {{14, 72}, {50, 24}, {86, 32}, {52, 48}, {32, 78}});
        case Mark::Drink:
            return Fill(painter, {{58, 14}, {28, 54}, {50, 54}, {42, 86}, {72, 46}, {50, 46}});
        case Mark::Tech:
            return DrawTechMark(painter);
        case Mark::Money:
            return Fill(painter, {{50, 14}, {80, 34}, {68, 82}, {50, 90}, {32, 82}, {20, 34}});
        case Mark::None:
            return;
    }
}

}  // namespace

std::string OutletBadge::BrandKey(const SponsorDef& brand) {
    return kBrands[static_cast<int>(brand.category)].prefix + brand.id;
}

OutletBadge::StyleSpec OutletBadge::OutletStyle(std::string_view country, std::string_view title) {
    for (const Outlet& outlet : kOutlets)
        if (Text::EqualsIgnoreCase(Text::Trim(country), outlet.country)) return SpecOf(outlet);
    if (Text::ContainsIgnoreCase(title, kWorldTitle)) return SpecOf(kWorldOutlet);
    return BrandStyle(country, title);
}

OutletBadge::StyleSpec OutletBadge::BrandStyle(std::string_view key, std::string_view title) {
    const uint32_t hash = Hash::Fnv1a(key.empty() ? title : key);
    const Brand& brand = BrandOf(key);
    const Palette& palette = brand.palettes[hash % brand.palettes.size()];
    return {
        Monogram(title), palette.bg, palette.accent, kWhite, static_cast<Layout>((hash >> 5) % 6),
        brand.mark};
}

OutletBadge::OutletBadge(std::string_view countryOrKey, std::string_view title, bool isBrand)
    : Element(ElementKind::Plain, "outlet-badge"),
      spec(isBrand ? BrandStyle(countryOrKey, title) : OutletStyle(countryOrKey, title)) {
    IgnorePointer();
    // The initials stand in the middle of what the figure leaves free.
    constexpr std::string_view kFree[] = {"below", "", "", "right", "above", "above"};
    if (const std::string_view free = kFree[static_cast<int>(spec.layout)]; !free.empty())
        AddClass("outlet-badge--" + std::string(free));
    Element& text = NewLabel("outlet-badge__text", spec.monogram);
    text.IgnorePointer();
    text.Set(Style::Color, Css(Colours::Hex(spec.ink)));
}

Element::Still OutletBadge::StillPicture() const {
    return {fmt::format("badge {} {} {} {}", spec.bg, spec.accent, static_cast<int>(spec.layout),
                        static_cast<int>(spec.mark)),
            {kSize, kSize}};
}

void OutletBadge::Paint(Painter& painter, Size) {
    painter.FillColour(Colours::Hex(spec.bg));
    Fill(painter, Rect{0, 0, kSize, kSize});
    const Rgba accent = Colours::Hex(spec.accent);
    painter.FillColour(accent);
    painter.StrokeColour(accent);
    DrawLayout(painter, spec.layout);
    DrawMark(painter, spec.mark, accent);
}
