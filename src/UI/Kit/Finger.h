// One finger along one line, as it draws a page aside or a sheet down. A tap stays a tap: nothing
// is held before the finger has gone a little way.
#pragma once

#include <functional>

#include "Platform/Toolkit/Element.h"

namespace Finger {

inline constexpr float kFlick = 350;  // pixels a second: a throw

enum class Line : uint8_t { Across, Down };

struct Pull {
    // It would be held now; false leaves this finger to others.
    std::function<bool(const Event& event, float distance)> begins;
    std::function<void(float distance)> draws;
    // Speed in pixels a second. Both are 0 when the browser took the finger away.
    std::function<void(float distance, float speed)> ends;
};

// For as long as the element lives.
void Follow(Element& element, Line line, Pull pull);

// A thing that the finger gives back to where it came from: past a third of it, or thrown, it goes.
struct Dismissal {
    bool up = false;           // as a notice; a sheet goes down
    Element* shade = nullptr;  // around it: fades with the finger
    std::function<bool(const Event& event)> allowed;
    std::function<void()> away;
};
void Dismiss(Element& element, Dismissal dismissal);

}  // namespace Finger
