#include "UI/Screens/Hub/Pager.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "UI/Kit/Finger.h"

namespace {

constexpr float kFar = 0.4f;     // of the width: turns without a flick
constexpr float kAtEnd = 0.25f;  // beyond the last page the finger pulls at it in vain
constexpr int kSettleMs = 320;   // a little longer than the style sheets' motion

}  // namespace

Pager::Pager(int sides, int first) : Element(ElementKind::Plain, "pager"), at(first) {
    for (int i = 0; i < sides; ++i)
        New("pager__side");
    Arrange();
    const auto hold = [this](const Event&, float) {
        Hold();
        return true;
    };
    Finger::Follow(*this, Finger::Line::Across,
                   {.begins = hold,
                    .draws = [this](float distance) { Draw(distance); },
                    .ends = [this](float distance, float speed) { LetGo(distance, speed); }});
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

void Pager::Hold() {
    width = std::max(1.0f, ContentRect().width);
    AddClass("pager--held");
    for (const int side : {at - 1, at, at + 1}) {
        if (!Has(side)) continue;
        if (side != at && comesIntoView) comesIntoView(side);
        Side(side).AddClass("pager__side--moves");
    }
}

void Pager::Draw(float distance) {
    const bool atEnd = !Has(distance < 0 ? at + 1 : at - 1);
    const float shown = atEnd ? distance * kAtEnd : distance;
    for (const int side : {at - 1, at, at + 1})
        if (Has(side)) Side(side).Set(Style::Translate, std::to_string(shown) + "px 0");
    if (drawn) drawn(atEnd ? 0 : -shown / width);
}

int Pager::Aim(float distance, float speed) const {
    const bool far = std::abs(distance) > width * kFar;
    int step = 0;
    if (speed < -Finger::kFlick || (far && distance < 0 && speed < Finger::kFlick)) step = 1;
    if (speed > Finger::kFlick || (far && distance > 0 && speed > -Finger::kFlick)) step = -1;
    const bool back = distance * static_cast<float>(step) > 0;  // a flick back returns
    return Has(at + step) && !back ? at + step : at;
}

void Pager::LetGo(float distance, float speed) {
    RemoveClass("pager--held");
    for (const Ref<>& side : Children())
        side->Unset(Style::Translate);
    const int next = Aim(distance, speed);
    TurnTo(next);
    if (turned) turned(next);
}
