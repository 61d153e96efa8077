#include "UI/Art/MenuAtmosphere.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "Platform/Toolkit/Toolkit.h"
#include "UI/Art/Colours.h"
#include "UI/Kit/UiMotion.h"

namespace {

constexpr float kAspect = 0.56279904f;  // of the stadium's picture
constexpr Rgba kAccent{0.78f, 1, 0.18f}, kNight{0.012f, 0.047f, 0.09f};
constexpr int kMotes = 22;

// A box with the picture's proportions that covers the element, as the picture does.
struct Cover {
    Point corner;
    Size size;

    explicit Cover(Size element) {
        size.width = std::max(element.width, kAspect * element.height);
        size.height = size.width / kAspect;
        corner = {(element.width - size.width) / 2, (element.height - size.height) / 2};
    }
    Point At(float x, float y) const {
        return {corner.x + size.width * x, corner.y + size.height * y};
    }
};

float Fraction(float value) {
    return value - std::floor(value);
}

void DrawBeam(Painter& painter, const Cover& cover, const Rgba& light, bool right, float phase) {
    const float apex = right ? 0.94f : 0.06f, number = right ? 1 : 0;
    const float foot = (right ? 0.7f : 0.3f) + 0.045f * std::sin(2.2f * number + 0.24f * phase);
    const float pulse = 0.007f * (0.5f + 0.5f * std::sin(1.4f * number + 0.36f * phase));
    struct Layer {
        float accent, alpha, half;
    };
    for (const Layer& layer :
         {Layer{0.14f, 0.024f, 0.08f}, {0.05f, 0.015f, 0.145f}, {0.05f, 0.008f, 0.21f}}) {
        const Rgba colour = Colours::Mix(light, kAccent, layer.accent);
        painter.FillGradient(cover.At(0, 0.27f), cover.At(0, 0.64f),
                             colour.WithAlpha(1.5f * (layer.alpha + pulse)), colour.WithAlpha(0));
        painter.Polygon({cover.At(apex - 0.018f, 0.27f), cover.At(apex + 0.018f, 0.27f),
                         cover.At(foot + layer.half, 0.64f), cover.At(foot - layer.half, 0.64f)});
        painter.Fill();
    }
}

void DrawMote(Painter& painter, const Cover& cover, const Rgba& light, int mote, float phase) {
    const auto number = static_cast<float>(mote);
    const float rise =
        Fraction(0.04545f * number + (0.014f + 0.004f * static_cast<float>(mote % 4)) * phase);
    const float x = 0.08f + 0.84f * Fraction(0.61803f * number) +
                    0.014f * std::sin(1.7f * number + 0.35f * phase);
    const bool bright = mote % 5 == 0;
    const float alpha = (0.65f + 0.35f * std::sin(2.3f * number + 1.8f * phase)) *
                        std::sin(std::numbers::pi_v<float> * rise) * (bright ? 0.42f : 0.3f);
    painter.FillColour((bright ? kAccent : light).WithAlpha(alpha));
    painter.Circle(cover.At(x, 0.58f - 0.38f * rise), bright          ? 1.6f
                                                      : mote % 2 == 0 ? 1.15f
                                                                      : 0.85f);
    painter.Fill();
}

// The lower part sinks into the night, where the menu's buttons stand.
void DrawNight(Painter& painter, Size size) {
    constexpr int kSteps = 4;
    const auto alpha = [](int step) {
        const float share = static_cast<float>(step) / kSteps;
        return 0.58f * share * share;
    };
    for (int step = 0; step < kSteps; ++step) {
        const auto y = [&](int at) {
            return size.height * (0.54f + 0.46f * static_cast<float>(at) / kSteps);
        };
        painter.FillGradient({0, y(step)}, {0, y(step + 1)}, kNight.WithAlpha(alpha(step)),
                             kNight.WithAlpha(alpha(step + 1)));
        painter.Box({0, y(step), size.width, y(step + 1) - y(step)});
        painter.Fill();
    }
}

}  // namespace

MenuAtmosphere::MenuAtmosphere(Element& picture)
    : Element(ElementKind::Plain, "mm__atmosphere"), art(picture.Hold()) {
    name = "menu-atmosphere";
    IgnorePointer();
    tick = Every(33, [this] { Step(); });
    tick.Pause();
    On(EventKind::Detached, [this](Event&) { SetActive(false); });
}

void MenuAtmosphere::SetActive(bool active) {
    active = active && UiMotion::InterfaceEnabled();
    if (active == running) return;
    running = active;
    if (running) {
        lastTime = Toolkit::Now();
        tick.Resume();
    } else {
        tick.Pause();
        if (const Ref<> picture = art.lock()) picture->Unset(Style::Translate);
    }
}

void MenuAtmosphere::Step() {
    if (!UiMotion::InterfaceEnabled()) return SetActive(false);
    if (!UiMotion::IsWatched(*this)) return;
    const double now = Toolkit::Now();
    phase += static_cast<float>(std::clamp(now - lastTime, 0.0, 0.1));
    lastTime = now;
    if (const Ref<> picture = art.lock())
        picture->Set(Style::Translate,
                     Shift(3 * std::sin(0.1f * phase), 2 * std::sin(0.075f * phase)));
    Repaint();
}

void MenuAtmosphere::Paint(Painter& painter, Size size) {
    if (size.IsEmpty()) return;
    const Rgba own = CustomColour("--menu-light", {0, 0, 0, 0});
    const Rgba light = own.a > 0.05f ? own : Rgba{1, 1, 1};
    const Cover cover(size);
    DrawBeam(painter, cover, light, false, phase);
    DrawBeam(painter, cover, light, true, phase);
    for (int mote = 0; mote < kMotes; ++mote)
        DrawMote(painter, cover, light, mote, phase);
    DrawNight(painter, size);
}
