#include "UI/Pitch/PitchCamera.h"

#include <algorithm>
#include <cmath>

static Point Turned(Point place, bool turned) {
    return turned ? Point{Pitch::kLength - place.x, Pitch::kWidth - place.y} : place;
}

void PitchCamera::WatchPlay(float lean, bool turned) {
    const float corner = lean * (turned ? -1 : 1) > 0 ? Pitch::kLength : 0;
    wanted = {{corner, Pitch::kMiddle}, kPlay * (1 + 0.055f * lean * lean)};
}

void PitchCamera::WatchBall(Point ball, bool rightGoal, bool turned) {
    constexpr float kFar = 1.42f, kNear = 2.05f;
    const float way = rightGoal ? ball.x : Pitch::kLength - ball.x;
    const float far = Pitch::Distance({way, ball.y}, {Pitch::kLength, Pitch::kMiddle});
    const float near = std::clamp((40 - far) / 25, 0.0f, 1.0f),
                close = near * near * (3 - 2 * near);
    // Between the ball and the goal, both in the picture.
    const float x = way + (80 - way) * 0.45f * (1 - close) + (96 - way) * 0.5f * close;
    wanted = {Turned({rightGoal ? x : Pitch::kLength - x, ball.y + (34 - ball.y) * 0.5f}, turned),
              kFar + (kNear - kFar) * close};
}

void PitchCamera::Watch(const PitchClip::View& view, bool turned) {
    wanted = {Turned(view.centre, turned), view.zoom};
}

PitchClip::View PitchCamera::Held(PitchClip::View view, Size size) const {
    if (size.IsEmpty() || ground.IsEmpty()) return view;
    const PitchFrame whole = PitchFrame::Whole(ground, false);
    const float covers =
        whole.scale * std::max(size.width / ground.width, size.height / ground.height);
    const float scale = std::max(PitchFrame::ScaleOf(size, std::max(view.zoom, kPlay)), covers);
    view.zoom = scale / PitchFrame::ScaleOf(size, 1);
    const auto hold = [&](float place, float middle, float painted, float shown) {
        const float room = std::max(0.0f, painted / 2 / whole.scale - shown / 2 / scale);
        return std::clamp(place, middle - room, middle + room);
    };
    view.centre = {hold(view.centre.x, whole.centre.x, ground.width, size.width),
                   hold(view.centre.y, whole.centre.y, ground.height, size.height)};
    return view;
}

void PitchCamera::Step(float seconds, float rate, Size size) {
    const float share = 1 - std::exp(-rate * seconds);
    const PitchClip::View goal = Held(wanted, size);
    now.centre = Pitch::Between(now.centre, goal.centre, share);
    now.zoom += (goal.zoom - now.zoom) * share;
    now = Held(now, size);
    if (IsSeen(now, shown, size)) shown = now;
}

// Browsers put the whole page together anew whenever the ground moves, and in play it drifts all
// the time.
bool PitchCamera::IsSeen(const PitchClip::View& next, const PitchClip::View& before, Size size) {
    constexpr float kLeast = 0.2f;  // pixels, at the picture's edge
    const float scale = PitchFrame::ScaleOf(size, next.zoom);
    const float grown = std::abs(next.zoom - before.zoom) / next.zoom;
    return std::abs(next.centre.x - before.centre.x) * scale + grown * size.width / 2 > kLeast ||
           std::abs(next.centre.y - before.centre.y) * scale + grown * size.height / 2 > kLeast;
}

PitchFrame PitchCamera::Frame(Size size, bool turned) const {
    return {size, PitchFrame::ScaleOf(size, shown.zoom), shown.centre, turned};
}
