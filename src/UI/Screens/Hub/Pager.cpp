#include "UI/Screens/Hub/Pager.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <utility>

#include "Platform/Toolkit/Toolkit.h"

namespace {

constexpr float kSlack = 10;     // pixels before a finger draws a page
constexpr float kFlick = 350;    // pixels a second
constexpr float kFar = 0.4f;     // of the width: turns without a flick
constexpr float kAtEnd = 0.25f;  // beyond the last page the finger pulls at it in vain
constexpr double kRest = 0.08;   // seconds without a move: no flick any more
constexpr int kSettleMs = 320;   // a little longer than the style sheets' motion

}  // namespace

Pager::Pager(int sides, int first) : Element(ElementKind::Plain, "pager"), at(first) {
    for (int i = 0; i < sides; ++i)
        New("pager__side");
    Arrange();
    On(EventKind::PointerDown, [this](Event& event) { Down(event); });
    On(EventKind::PointerMove, [this](Event& event) { Move(event); });
    On(EventKind::PointerUp, [this](Event& event) { Up(event, false); });
    On(EventKind::PointerCancel, [this](Event& event) { Up(event, true); });
}

void Pager::Arrange() {
    for (int i = 0; i < static_cast<int>(Children().size()); ++i) {
        Side(i).ToggleClass("pager__side--left", i < at);
        Side(i).ToggleClass("pager__side--on", i == at);
        Side(i).ToggleClass("pager__side--right", i > at);
    }
}

// Those that are seen on the way stay visible until it has ended.
void Pager::TurnTo(int side) {
    if (!Has(side)) return;
    Side(at).AddClass("pager__side--moves");
    Side(side).AddClass("pager__side--moves");
    at = side;
    Arrange();
    settled.Cancel();
    settled = After(kSettleMs, [this] {
        for (const Ref<>& one : Children())
            one->RemoveClass("pager__side--moves");
    });
}

// ---- The finger ----

void Pager::Down(Event& event) {
    if (pointer >= 0 || !event.primary) return;
    pointer = event.pointerId;
    start = event.screenPoint;
    distance = speed = 0;
    last = Toolkit::Now();
}

void Pager::Hold(Event& event) {
    held = true;
    CapturePointer(pointer);
    start = event.screenPoint;
    width = std::max(1.0f, ContentRect().width);
    AddClass("pager--held");
    for (const int side : {at - 1, at, at + 1}) {
        if (!Has(side)) continue;
        if (side != at && comesIntoView) comesIntoView(side);
        Side(side).AddClass("pager__side--moves");
    }
}

void Pager::Move(Event& event) {
    if (event.pointerId != pointer) return;
    const float across = event.screenPoint.x - start.x, along = event.screenPoint.y - start.y;
    if (!held) {
        if (std::abs(along) > kSlack) pointer = -1;  // he scrolls
        if (std::abs(across) <= kSlack || std::abs(across) < std::abs(along)) return;
        return Hold(event);
    }
    const double now = Toolkit::Now();
    if (now > last) speed = (across - distance) / static_cast<float>(now - last);
    last = now;
    Draw(across);
    event.Stop();
}

void Pager::Draw(float to) {
    distance = to;
    const bool atEnd = !Has(to < 0 ? at + 1 : at - 1);
    const float shown = atEnd ? to * kAtEnd : to;
    for (const int side : {at - 1, at, at + 1})
        if (Has(side)) Side(side).Set(Style::Translate, std::to_string(shown) + "px 0");
    if (drawn) drawn(atEnd ? 0 : -shown / width);
}

int Pager::Aim() const {
    const float flick = Toolkit::Now() - last > kRest ? 0 : speed;
    const bool far = std::abs(distance) > width * kFar;
    int step = 0;
    if (flick < -kFlick || (far && distance < 0 && flick < kFlick)) step = 1;
    if (flick > kFlick || (far && distance > 0 && flick > -kFlick)) step = -1;
    const bool back = distance * static_cast<float>(step) > 0;  // a flick back returns
    return Has(at + step) && !back ? at + step : at;
}

void Pager::LetGo() {
    RemoveClass("pager--held");
    for (const Ref<>& side : Children())
        side->Unset(Style::Translate);
}

void Pager::Up(Event& event, bool cancelled) {
    if (event.pointerId != pointer) return;
    pointer = -1;
    if (!std::exchange(held, false)) return;
    ReleasePointer(event.pointerId);
    const int next = cancelled ? at : Aim();
    LetGo();
    TurnTo(next);
    if (turned) turned(next);
}
