#include "UI/Kit/Finger.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "Platform/Toolkit/Toolkit.h"

namespace {

constexpr float kSlack = 10;    // pixels before a finger draws anything
constexpr double kRest = 0.08;  // seconds without a move: no throw any more

class Follower {
public:
    Follower(Element& element, Finger::Line line, Finger::Pull pull)
        : element(element), line(line), pull(std::move(pull)) {}

    void Down(const Event& event);
    void Move(Event& event);
    void Up(const Event& event, bool cancelled);

private:
    float Along(Point way) const { return line == Finger::Line::Across ? way.x : way.y; }
    float Aside(Point way) const { return line == Finger::Line::Across ? way.y : way.x; }
    void Hold(const Event& event, float gone);

    Element& element;
    const Finger::Line line;
    const Finger::Pull pull;
    int pointer = -1;
    bool held = false;
    Point start{};
    float distance = 0, speed = 0;
    double last = 0;
};

void Follower::Down(const Event& event) {
    if (pointer >= 0 || !event.primary) return;
    pointer = event.pointerId;
    start = event.screenPoint;
    distance = speed = 0;
    last = Toolkit::Now();
}

void Follower::Hold(const Event& event, float gone) {
    if (!pull.begins(event, gone)) {
        pointer = -1;
        return;
    }
    held = true;
    element.CapturePointer(pointer);
    start = event.screenPoint;
}

void Follower::Move(Event& event) {
    if (event.pointerId != pointer) return;
    const Point way{event.screenPoint.x - start.x, event.screenPoint.y - start.y};
    const float along = Along(way), aside = Aside(way);
    if (!held) {
        if (std::abs(aside) > kSlack) pointer = -1;  // he means something else
        if (std::abs(along) > kSlack && std::abs(along) >= std::abs(aside)) Hold(event, along);
        return;
    }
    const double now = Toolkit::Now();
    if (now > last) speed = (along - distance) / static_cast<float>(now - last);
    last = now;
    distance = along;
    pull.draws(distance);
    event.Stop();
}

void Follower::Up(const Event& event, bool cancelled) {
    if (event.pointerId != pointer) return;
    pointer = -1;
    if (!std::exchange(held, false)) return;
    element.ReleasePointer(event.pointerId);
    const bool rested = Toolkit::Now() - last > kRest;
    pull.ends(cancelled ? 0 : distance, cancelled || rested ? 0 : speed);
}

}  // namespace

void Finger::Follow(Element& element, Line line, Pull pull) {
    const auto finger = std::make_shared<Follower>(element, line, std::move(pull));
    element.On(EventKind::PointerDown, [finger](Event& event) { finger->Down(event); });
    element.On(EventKind::PointerMove, [finger](Event& event) { finger->Move(event); });
    element.On(EventKind::PointerUp, [finger](Event& event) { finger->Up(event, false); });
    element.On(EventKind::PointerCancel, [finger](Event& event) { finger->Up(event, true); });
}

void Finger::Dismiss(Element& element, Dismissal dismissal) {
    struct Hold {
        Dismissal wish;
        float height = 1;
    };
    const auto hold = std::make_shared<Hold>(Hold{std::move(dismissal)});
    const float way = hold->wish.up ? -1.0f : 1.0f;
    const auto begins = [&element, hold, way](const Event& event, float distance) {
        if (distance * way < 0 || (hold->wish.allowed && !hold->wish.allowed(event))) return false;
        hold->height = std::max(1.0f, element.ScreenRect().height);
        element.AddClass("held");
        return true;
    };
    const auto draws = [&element, hold, way](float distance) {
        const float gone = std::max(0.0f, distance * way);
        element.Set(Style::Translate, Shift(0, gone * way));
        if (hold->wish.shade)
            hold->wish.shade->Set(Style::Opacity, Number(std::max(0.0f, 1 - gone / hold->height)));
    };
    const auto ends = [&element, hold, way](float distance, float speed) {
        element.RemoveClass("held");
        element.Unset(Style::Translate);
        if (hold->wish.shade) hold->wish.shade->Unset(Style::Opacity);
        const bool far = distance * way > hold->height / 3;
        if (speed * way > kFlick || (far && speed * way > -kFlick)) hold->wish.away();
    };
    Follow(element, Line::Down, {begins, draws, ends});
}
