#include "UI/Art/MatchHubStadium.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "Platform/Text.h"
#include "UI/Art/Colours.h"
#include "UI/Art/MatchHubEnds.h"
#include "UI/Art/MatchHubLight.h"
#include "UI/Art/Shapes.h"

using Colours::Mix;

namespace {

constexpr float kPi = std::numbers::pi_v<float>;

// ---- The empty stadium ----

struct Scene {
    const Shapes& shapes;
    Rgba sky, stand, accent, pitch;
};

// Stands sag in the middle, as a bowl seen from inside.
float Bowl(float x, float y) {
    const float side = 2 * x - 1;
    return y + (1 - side * side) * 0.14f;
}

// A band along the bowl.
Shapes::Figure BowlBand(float y, float height, float from = 0, float to = 1) {
    const int steps = std::max(1, static_cast<int>(16 * (to - from)));
    Shapes::Figure upper, lower;
    for (int i = 0; i <= steps; ++i) {
        const float x = from + (to - from) * static_cast<float>(i) / static_cast<float>(steps);
        upper.push_back({x, Bowl(x, y)});
        lower.push_back({x, Bowl(x, y) + height});
    }
    upper.insert(upper.end(), lower.rbegin(), lower.rend());
    return upper;
}

void DrawTier(const Scene& on, float tier) {
    constexpr int kBlocks = 32;
    std::vector<Shapes::Figure> blocks[4], seats[5];  // by their shade
    for (int block = 0; block < kBlocks; ++block) {
        const float from = static_cast<float>(block) / kBlocks;
        const float to = static_cast<float>(block + 1) / kBlocks;
        blocks[block % 4].push_back(BowlBand(tier, 0.105f, from, to + 0.002f));
        for (int row = 0; row < 3; ++row)
            seats[(block + row) % 5].push_back(BowlBand(tier + 0.025f * static_cast<float>(row + 1),
                                                        0.011f, from + (row == 1 ? 0.007f : 0.005f),
                                                        to - 0.006f));
    }
    float shade = 0.65f;
    for (const auto& each : blocks) {
        on.shapes.Figures(Mix(on.sky, on.stand, shade), each);
        shade += 0.07f;
    }
    float lit = 0.12f;
    for (const auto& each : seats) {
        on.shapes.Figures(Mix(on.stand, on.accent, lit), each);
        lit += 0.025f;
    }
}

void DrawStands(const Scene& on) {
    for (const auto& [tier, trim] : {std::pair{0.18f, 0.38f}, {0.34f, 0.22f}}) {
        DrawTier(on, tier);
        on.shapes.Fill(Mix(on.stand, on.accent, trim), BowlBand(tier + 0.102f, 0.011f));
    }
}

void DrawRoof(const Scene& on) {
    constexpr int kPanels = 20;
    on.shapes.Fill(Mix(on.sky, on.stand, 0.55f), BowlBand(0.065f, 0.055f));
    Shapes::Figure edge;
    std::vector<Shapes::Figure> trusses;
    for (int panel = 0; panel <= kPanels; ++panel) {
        const float x = static_cast<float>(panel) / kPanels;
        const float before = static_cast<float>(panel - 1) / kPanels;
        edge.push_back({x, Bowl(x, 0.12f)});
        if (panel > 0) trusses.push_back({{before, Bowl(before, 0.065f)}, {x, Bowl(x, 0.12f)}});
    }
    on.shapes.Lines(Mix(on.stand, on.accent, 0.22f), 0.65f, trusses);
    on.shapes.Line(Mix(on.stand, on.accent, 0.5f), 1, edge);
}

void DrawFloodlight(const Scene& on, float mast) {
    on.shapes.Line(Mix(on.stand, on.accent, 0.4f), 1.5f, {{mast, 0.09f}, {mast, 0.51f}});
    for (int cone = 4; cone >= 0; --cone) {  // they overlap: the middle is the brightest
        const float half = 0.045f + 0.019f * static_cast<float>(cone);
        on.shapes.Fill(on.accent.WithAlpha(0.018f), {{mast - 0.022f, 0.1f},
                                                     {mast + 0.022f, 0.1f},
                                                     {mast + half, 0.68f},
                                                     {mast - half, 0.68f}});
    }
    for (int lamp = 0; lamp < 5; ++lamp)
        on.shapes.Box(Mix(on.accent, {1, 1, 1}, 0.35f),
                      mast - 0.023f + 0.011f * static_cast<float>(lamp), 0.082f, 0.007f, 0.014f);
}

void DrawBoards(const Scene& on) {
    std::vector<Shapes::Figure> bright, dim;
    for (int board = 0; board < 12; ++board) {
        const float x = 0.02f + 0.082f * static_cast<float>(board);
        (board % 3 == 0 ? bright : dim).push_back(BowlBand(0.39f, 0.018f, x, x + 0.055f));
    }
    on.shapes.Figures(Mix(on.stand, on.accent, 0.55f), bright);
    on.shapes.Figures(Mix(on.stand, on.accent, 0.25f), dim);
}

// ---- Its pitch, seen from behind the near goal ----

// From shares of the pitch, v running from the far goal to the near one.
Point OnPitch(float u, float v) {
    return {(u - 0.5f) * (0.48f + 0.44f * v) + 0.5f, 0.55f + 0.38f * v};
}

void PitchLine(const Scene& on, const Rgba& colour, float width, std::vector<Point> points) {
    for (Point& point : points)
        point = OnPitch(point.x, point.y);
    on.shapes.Line(colour, width, points);
}

// Part of a circle of 9.15 m about a place on a pitch of 68 by 105 m.
std::vector<Point> PitchArc(Point centre, float from, float to, float direction = 1) {
    constexpr int kSteps = 32;
    std::vector<Point> points;
    for (int i = 0; i <= kSteps; ++i) {
        const float angle = from + (to - from) * static_cast<float>(i) / kSteps;
        points.push_back({centre.x + std::cos(angle) * 9.15f / 68,
                          centre.y + std::sin(angle) * direction * 9.15f / 105});
    }
    return points;
}

void DrawGoal(const Scene& on, const Rgba& white, bool near) {
    const float end = near ? 1 : 0;
    const float half = (0.48f + 0.44f * end) * 3.66f / 68;
    const float line = 0.55f + 0.38f * end, bar = line - (near ? 0.06f : 0.033f);
    const float net = near ? line + 0.022f : line - 0.014f;
    const Rgba mesh = white.WithAlpha(0.38f);
    on.shapes.Box(mesh, 0.5f - half, bar, 2 * half, net - bar);
    on.shapes.Line(
        white, 1.1f,
        {{0.5f - half, line}, {0.5f - half, bar}, {0.5f + half, bar}, {0.5f + half, line}});
    std::vector<Shapes::Figure> strings;
    for (int string = 1; string < 5; ++string) {
        const float x = 0.5f - half + 2 * half * static_cast<float>(string) / 5;
        strings.push_back({{x, bar}, {x, net}});
    }
    on.shapes.Lines(mesh, 0.45f, strings);
}

void DrawEnd(const Scene& on, const Rgba& white, bool near) {
    const float end = near ? 1 : 0, inward = near ? -1 : 1;
    struct Area {
        float left, metres, width;
    };
    for (const Area& area : {Area{0.2035f, 16.5f, 0.8f}, {0.3653f, 5.5f, 0.75f}}) {
        const float deep = end + inward * area.metres / 105;
        PitchLine(
            on, white, area.width,
            {{area.left, end}, {area.left, deep}, {1 - area.left, deep}, {1 - area.left, end}});
    }
    const float spot = end + inward * 11 / 105;
    PitchLine(on, white, 1.3f, {{0.498f, spot}, {0.502f, spot}});
    PitchLine(on, white, 0.65f, PitchArc({0.5f, spot}, 0.645f, 0.645f + 1.8515928f, inward));
    DrawGoal(on, white, near);
}

void DrawPitch(const Scene& on) {
    on.shapes.Box(Mix(on.sky, on.stand, 0.55f), 0, 0.54f, 1, 0.46f);
    std::vector<Shapes::Figure> stripes[2];
    for (int stripe = 0; stripe < 10; ++stripe) {
        const float from = static_cast<float>(stripe) / 10, to = from + 0.1f;
        stripes[stripe % 2].push_back(
            {OnPitch(0, from), OnPitch(1, from), OnPitch(1, to), OnPitch(0, to)});
    }
    on.shapes.Figures(Mix(on.pitch, on.sky, 0.13f), stripes[0]);
    on.shapes.Figures(Mix(on.pitch, on.sky, 0.24f), stripes[1]);
    const Rgba white = Mix(on.sky, {1, 1, 1}, 0.72f);
    PitchLine(on, white, 0.85f, {{0, 0}, {1, 0}, {1, 1}, {0, 1}, {0, 0}});
    PitchLine(on, white, 0.8f, {{0, 0.5f}, {1, 0.5f}});
    PitchLine(on, white, 0.8f, PitchArc({0.5f, 0.5f}, 0, 2 * kPi));
    DrawEnd(on, white, false);
    DrawEnd(on, white, true);
    PitchLine(on, white, 1.4f, {{0.498f, 0.5f}, {0.502f, 0.5f}});
}

void DrawEmptyStadium(const Scene& on) {
    on.shapes.Box(on.sky, 0, 0, 1, 1);
    on.shapes.Shade(Mix(on.sky, on.stand, 0.12f), Mix(on.sky, on.stand, 0.435f), 0.24f, 0.93f);
    DrawStands(on);
    DrawRoof(on);
    DrawFloodlight(on, 0.055f);
    DrawFloodlight(on, 0.945f);
    DrawBoards(on);
    DrawPitch(on);
    on.shapes.Shade(on.sky.WithAlpha(0), on.sky.WithAlpha(0.3f), 0.37f, 0.55f);  // haze
    on.shapes.Shade(on.sky.WithAlpha(0.3f), on.sky.WithAlpha(0), 0.55f, 0.79f);
}

// ---- The duel ----

// Neither so dark nor so pale that the club could not be told.
Rgba BackdropTone(const Rgba& colour) {
    const float most = std::max({colour.r, colour.g, colour.b});
    const float least = std::min({colour.r, colour.g, colour.b});
    const float range = most - least;
    float saturation = most > 0 ? range / most : 0, hue = 0;
    if (range > 0) {
        hue = most == colour.r   ? (colour.g - colour.b) / range
              : most == colour.g ? 2 + (colour.b - colour.r) / range
                                 : 4 + (colour.r - colour.g) / range;
        hue = hue < 0 ? hue / 6 + 1 : hue / 6;
    }
    if (saturation > 0.1f) saturation = std::clamp(saturation * 1.05f, 0.3f, 0.9f);
    return Colours::FromHsv(hue, saturation, std::clamp(most, 0.42f, 0.84f));
}

}  // namespace

// Those who stand before the word.
class MatchHubStadium::FrontRow : public Element {
public:
    explicit FrontRow(const MatchHubStadium& stadium)
        : Element(ElementKind::Plain, "match-hub-front-row"), stadium(stadium) {}

    void Paint(Painter& painter, Size size) override {
        stadium.Ends().PaintFrontRow({painter, size});
    }
    bool Paints() const override { return true; }
    Still StillPicture() const override { return {"front row " + stadium.StillPicture().key}; }

private:
    const MatchHubStadium& stadium;
};

MatchHubStadium::MatchHubStadium(std::string_view theme, bool isFinal)
    : Element(ElementKind::Plain, "match-hub-stadium") {
    IgnorePointer();
    if (theme == Idle) return;
    word = &NewLabel("match-hub-stadium__word hidden");
    frontRow = &New<FrontRow>(*this);
    light = &New<MatchHubLight>(isFinal);
}

void MatchHubStadium::SetWord(std::string_view text) {
    if (!word) return;
    word->SetText(text);
    // In shares of the scene's width: a long word is set smaller.
    const auto letters = static_cast<float>(std::max<size_t>(1, Text::Length(text)));
    word->Set(Style::FontSize, Number(std::min(42.0f, 184 / letters)) + "cqw");
    word->ToggleClass("hidden", text.empty());
}

void MatchHubStadium::SetClubColors(std::optional<Rgba> newLeft, std::optional<Rgba> newRight,
                                    bool derby, bool bigMatch) {
    left = newLeft;
    right = newRight;
    if (light) {
        light->SetOccasion(derby, bigMatch);
        light->SetClubTones(left, right);
        frontRow->Repaint();
    }
    Repaint();
}

MatchHubEnds MatchHubStadium::Ends() const {
    return {left ? BackdropTone(*left) : CustomColour("--duel-left"),
            right ? BackdropTone(*right) : CustomColour("--duel-right")};
}

Element::Still MatchHubStadium::StillPicture() const {
    if (!light) {
        std::string key = "stadium";
        for (const char* colour :
             {"--scene-sky", "--scene-stand", "--scene-accent", "--scene-pitch"})
            key += Css(CustomColour(colour));
        return {key};
    }
    const MatchHubEnds ends = Ends();
    return {"duel" + Css(ends.left) + Css(ends.right)};
}

void MatchHubStadium::Paint(Painter& painter, Size size) {
    const Shapes shapes(painter, size);
    if (light)
        Ends().PaintBank(shapes);
    else
        DrawEmptyStadium({shapes, CustomColour("--scene-sky"), CustomColour("--scene-stand"),
                          CustomColour("--scene-accent"), CustomColour("--scene-pitch")});
}
