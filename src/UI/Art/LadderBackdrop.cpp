#include "UI/Art/LadderBackdrop.h"

#include <algorithm>
#include <cmath>

#include "UI/Art/Colours.h"
#include "UI/Kit/UiMotion.h"

constexpr int kRungs = 12, kTickMs = 33, kCycleMs = 20'000;
constexpr float kVisibleFrom = 0.3f, kVisibleTo = 0.54f;

LadderBackdrop::LadderBackdrop(std::string_view classes) : Element(ElementKind::Plain, classes) {
    IgnorePointer();
    tick = Every(kTickMs, [this] {
        if (!UiMotion::InterfaceEnabled()) return;
        phase += static_cast<float>(kTickMs) / kCycleMs;
        if (phase >= 1) phase -= 1;
        Repaint();
    });
}

void LadderBackdrop::SetColors(const Rgba& newLine, const Rgba& newTop) {
    line = newLine;
    top = newTop;
    Repaint();
}

void LadderBackdrop::Paint(Painter& painter, Size size) {
    if (size.width <= 1 || size.height <= 1) return;
    const auto share = [](float value) { return std::clamp(value, 0.0f, 1.0f); };
    for (int rung = 0; rung < kRungs; ++rung) {
        const float height = std::fmod(static_cast<float>(rung) / kRungs + phase, 1.0f);
        const float visible =
            std::min(share((height - kVisibleFrom) / 0.1f), share((kVisibleTo - height) / 0.14f));
        if (visible <= 0.01f) continue;
        const float climbed = share((height - kVisibleFrom) / (kVisibleTo - kVisibleFrom));
        const Rgba colour = Colours::Mix(line, top, share((climbed - 0.55f) / 0.45f));
        const float half = size.width * (0.72f - 0.56f * climbed * climbed) / 2;
        const float y = size.height * (1 - height);
        painter.StrokeColour(colour.WithAlpha(visible * (0.18f - 0.10f * climbed)));
        painter.LineWidth(1.8f - 0.8f * climbed);
        painter.Line({size.width / 2 - half, y}, {size.width / 2 + half, y});
    }
}
