#include "UI/Kit/UiMotion.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <optional>

#include "Platform/Device.h"
#include "Platform/Preferences.h"
#include "Platform/Toolkit/Toolkit.h"

namespace {

constexpr const char* kSwitch = "ui.interfaceMotion";
constexpr int kTickMs = 16, kTearMs = 440;

std::optional<bool> enabled;

enum Kind { kPlace, kScale, kCount, kSwing, kKinds };

struct Motion {
    TimerRef tick;
    double start = -1;         // at its first tick
    UiMotion::Done whenTaken;  // what is due when the element leaves the screen first
};

struct Motions {
    Motion running[kKinds];
    bool watched = false;
};

void Stop(Element& element, Kind kind) {
    Motion& motion = element.Data<Motions>().running[kind];
    motion.tick.Cancel();
    motion = {};
}

void End(Element& element, Kind kind, const UiMotion::Done& after) {
    Stop(element, kind);
    if (after) after();
}

void WatchForLeaving(Element& element) {
    Motions& motions = element.Data<Motions>();
    if (motions.watched) return;
    motions.watched = true;
    element.On(EventKind::Detached, [&element](Event&) {
        for (int kind = 0; kind < kKinds; ++kind)
            if (const UiMotion::Done due = element.Data<Motions>().running[kind].whenTaken)
                End(element, static_cast<Kind>(kind), due);
    });
}

// `step` is called with the share of the time that has passed, `after` once that is all of it.
void Run(Element& element, Kind kind, float seconds, std::function<void(float)> step,
         UiMotion::Done after, UiMotion::Done whenTaken) {
    WatchForLeaving(element);
    auto tick = [&element, kind, seconds, step = std::move(step), after = std::move(after)] {
        double& start = element.Data<Motions>().running[kind].start;
        if (start < 0) start = Toolkit::Now();
        const float passed =
            std::clamp(static_cast<float>(Toolkit::Now() - start) / seconds, 0.0f, 1.0f);
        step(passed);
        if (passed >= 1) End(element, kind, after);
    };
    Motion& motion = element.Data<Motions>().running[kind];
    motion = {.whenTaken = std::move(whenTaken)};
    motion.tick = element.Every(kTickMs, std::move(tick));
}

void ClearPlace(Element& element) {
    element.Unset(Style::Opacity);
    element.Unset(Style::Translate);
}

// Comes to its place from (x, y) away.
void RevealFrom(Element& element, float x, float y, float faint) {
    Stop(element, kPlace);
    if (!UiMotion::InterfaceEnabled()) return ClearPlace(element);
    const auto place = [&element, x, y, faint](float passed) {
        const float left = std::pow(1 - passed, 3.0f);
        element.Set(Style::Opacity, Number(1 - (1 - faint) * left));
        element.Set(Style::Translate, Shift(x * left, y * left));
    };
    const auto clear = [&element] { ClearPlace(element); };
    place(0);
    Run(element, kPlace, 0.22f, place, clear, clear);
}

float Seconds(int milliseconds, float least) {
    return std::max(static_cast<float>(milliseconds) / 1000, least);
}

}  // namespace

bool UiMotion::InterfaceEnabled() {
    if (!enabled) enabled = Preferences::GetInt(kSwitch, 1) == 1;
    return *enabled && !Device::WantsStillness();
}

void UiMotion::SetInterfaceEnabled(bool on) {
    enabled = on;
    Preferences::SetInt(kSwitch, on ? 1 : 0);
    DressPage();
}

void UiMotion::DressPage() {
    Toolkit::Root().ToggleClass("still", !InterfaceEnabled());
}

bool UiMotion::IsWatched(const Element& element) {
    constexpr double kLeftAloneSeconds = 30;
    if (Toolkit::Now() - Toolkit::LastEvent() > kLeftAloneSeconds) return false;
    const auto& layers = Toolkit::Root().Children();
    for (auto layer = layers.rbegin(); layer != layers.rend(); ++layer)
        if ((*layer)->HasClass("page") || (*layer)->HasClass("overlay"))
            return (*layer)->Contains(&element);
    return true;
}

void UiMotion::Enter(Element& element, const char* from) {
    if (!InterfaceEnabled()) return;
    element.AddClass(from);
    element.After(0, [&element, from] { element.RemoveClass(from); });
}

void UiMotion::Reveal(Element& element, float distance) {
    RevealFrom(element, 0, distance, 0.65f);
}

void UiMotion::RevealX(Element& element, float offsetX) {
    if (offsetX == 0) return CancelReveal(element);
    RevealFrom(element, offsetX, 0, 0.72f);
}

void UiMotion::CancelReveal(Element& element) {
    Stop(element, kPlace);
    ClearPlace(element);
}

void UiMotion::Pop(Element& element, float peakScale, int durationMs) {
    Stop(element, kScale);
    element.Unset(Style::Scale);
    if (!InterfaceEnabled()) return;
    const float swell = std::max(peakScale - 1, 0.02f);  // always enough to be seen
    const auto scale = [&element, swell](float passed) {
        const float more = swell * std::sin(std::numbers::pi_v<float> * passed);
        element.Set(Style::Scale, Number(1 + more));
    };
    const auto clear = [&element] { element.Unset(Style::Scale); };
    Run(element, kScale, Seconds(durationMs, 0.08f), scale, clear, clear);
}

void UiMotion::Pulse(Element& element) {
    Pop(element, 1.06f, 220);
}

void UiMotion::CountValue(Element& label, float from, float to,
                          std::function<std::string(float)> format, int durationMs, Done onDone) {
    Stop(label, kCount);
    const Done end = [&label, to, format, onDone = std::move(onDone)] {
        label.SetText(format(to));
        if (onDone) onDone();
    };
    const bool same = std::abs(to - from) <= 1e-6f * std::max(std::abs(from), std::abs(to));
    if (!InterfaceEnabled() || same) return end();
    const auto count = [&label, from, to, format = std::move(format)](float passed) {
        label.SetText(format(from + (to - from) * (1 - std::pow(1 - passed, 3.0f))));
    };
    count(0);
    Run(label, kCount, Seconds(durationMs, 0.1f), count, end, {});
}

// Its place on the root, for what flies above all pages.
static Rect PlaceOf(const Element& element) {
    Rect place = element.ScreenRect();
    const Rect root = Toolkit::Root().ScreenRect();
    place.x -= root.x;
    place.y -= root.y;
    return place;
}

void UiMotion::TearOff(Element& move) {
    if (!InterfaceEnabled() || !move.IsShown()) return;
    const Rect place = PlaceOf(move);
    if (place.width <= 0) return;
    Element& torn = Toolkit::Root().New("torn");
    torn.Set(Style::Left, Px(place.x));
    torn.Set(Style::Top, Px(place.y));
    torn.Set(Style::Width, Px(place.width));
    torn.IgnorePointer();
    torn.SetRole("presentation");
    Element& copy = torn.New(move.Classes());
    for (const Ref<>& part : move.Children())
        copy.NewLabel(part->Classes(), part->Text());
    torn.After(kTearMs, [&torn] { torn.Remove(); });
}

void UiMotion::Throw(std::string_view text, const Element& purse, const Element& grown) {
    if (!InterfaceEnabled()) return;
    const Rect from = PlaceOf(purse), to = PlaceOf(grown);
    if (from.width <= 0 || to.width <= 0) return;
    const float down = to.y + to.height / 2 - from.y - from.height / 2,
                across = to.x + to.width / 2 - from.x - from.width / 2;
    Element& tag = Toolkit::Root().NewLabel("thrown t-head", text);
    tag.Set(Style::Left, Px(from.x + from.width / 2));
    tag.Set(Style::Top, Px(from.y + from.height / 2));
    tag.IgnorePointer();
    tag.SetRole("presentation");
    const auto fly = [&tag, down, across](float passed) {
        constexpr float kToss = 60;  // up first, as a thrown thing goes
        const float height = down * passed * passed - kToss * passed * (1 - passed);
        tag.Set(Style::Translate, Shift(across * passed, height));
    };
    Run(tag, kPlace, 0.42f, fly, [&tag] { tag.Remove(); }, {});
}

void UiMotion::Print(Element& shirt) {
    shirt.RemoveClass("printed");
    if (InterfaceEnabled()) shirt.After(0, [&shirt] { shirt.AddClass("printed"); });
}

namespace {

// A pendulum that rubs to a halt; in degrees, and in shares of the time that it takes.
struct Pendulum {
    float angle = 0, speed = 0, passed = 1;

    Pendulum Now() const {
        constexpr float kBeats = 2.67f;
        const float turn = 2 * std::numbers::pi_v<float> * kBeats * passed;
        const float left = (1 - passed) * (1 - passed);
        return {left * (angle * std::cos(turn) + speed * std::sin(turn)),
                left * (speed * std::cos(turn) - angle * std::sin(turn)), 0};
    }
};

}  // namespace

void UiMotion::Swing(Element& hung) {
    constexpr float kPush = 9, kSeconds = 1.68f;
    if (!InterfaceEnabled()) return;
    auto& pendulum = hung.Data<Pendulum>();
    pendulum = pendulum.Now();
    pendulum.speed += kPush;
    const auto turn = [&hung, &pendulum](float passed) {
        pendulum.passed = passed;
        hung.Set(Style::Transform, "rotate(" + Number(pendulum.Now().angle) + "deg)");
    };
    const auto rest = [&hung] { hung.Unset(Style::Transform); };
    Stop(hung, kSwing);
    Run(hung, kSwing, kSeconds, turn, rest, rest);
}

void UiMotion::Flip(Element& figure, const std::string& text) {
    const std::string before = figure.Text();
    if (before == text) return;
    figure.Clear();
    figure.SetText(text);
    if (!InterfaceEnabled()) return;
    figure.AddClass("flap");
    for (const char* half : {"flap__half flap__half--down", "flap__half flap__half--up"})
        figure.NewLabel(half, before).SetRole("presentation");
    figure.NewLabel("flap__half flap__half--lands", text).SetRole("presentation");
}

void UiMotion::StaggerReveal(Element& container, int maxChildren, float distance, int stepMs) {
    if (!InterfaceEnabled()) return;
    const int count = std::min(static_cast<int>(container.Children().size()), maxChildren);
    for (int k = 0; k < count; ++k) {
        Element& child = *container.Child(k);
        if (child.HasClass("hidden")) continue;
        Reveal(child, distance);
        if (k == 0) continue;
        // It waits where it will start from.
        Motion& motion = child.Data<Motions>().running[kPlace];
        motion.tick.Cancel();
        motion.tick = child.After(k * stepMs, [&child, distance] { Reveal(child, distance); });
    }
}
