// He runs with the ball, keeps it in a duel, or is stopped.
#include <algorithm>
#include <cmath>

#include "UI/Pitch/WithBall.h"

using Pitch::Between;
using Pitch::Distance;

static constexpr float kBackwards = 1.6f;  // metres a second, facing them

void WithBall::RunWithBall(Point to) {
    const bool back = GivesGround(to);
    RunWithBall(hero, to, back ? 2.5f : 17, back ? kBackwards : 7.5f);
}

void WithBall::RunWithBall(int man, Point to, float farthest, float metresASecond) {
    const float from = clip.Until(), far = Distance(Now(man), to);
    if (far > farthest) to = Between(Now(man), to, farthest / far);
    const float until = from + std::max(std::min(far, farthest) / metresASecond, 0.4f);
    Man(man).RunTo(to, from, until);
    clip.Carry(man, until);
    Chase(man, from, until);
    clip.MakeRoom(from, until, {hero, man});
}

// The nearest rivals go after him, his side moves up with him. Whom he has passed stays behind.
void WithBall::Chase(int man, float from, float until) {
    constexpr float kBehind = 3, kLong = 12;
    const float run = std::abs(Man(man).At(until).x - Man(man).At(from).x);
    if (Man(man).own && run > kLong) return MoveUp(man, from, until, run);
    for (size_t i = 0; i < clip.runners.size(); ++i) {
        PitchClip::Runner& other = clip.runners[i];
        if (static_cast<int>(i) == man || other.keeper) continue;
        const Point here = other.At(from), goal = clip.runners[static_cast<size_t>(man)].At(until);
        const bool near = Distance(here, goal) < 14;
        if (other.own == Man(man).own)
            other.RunTowards(
                {std::clamp(here.x + (other.own ? 5.0f : -5.0f), 2.0f, 103.0f), here.y}, from,
                until, kJog);
        else if (near && here.x < goal.x)
            other.RunTowards({std::min(here.x, goal.x - kBehind), here.y}, from, until, kJog);
        else if (near && Distance(here, goal) > 5)
            other.RunTowards(Between(goal, here, 4.2f / Distance(here, goal)), from, until,
                             kJog + 1);
    }
}

// The whole play goes with him to their goal. Only those whom he has left stay behind.
void WithBall::MoveUp(int man, float from, float until, float run) {
    constexpr float kBehind = 5, kLast = 97;
    const Point end = Man(man).At(until), start = Man(man).At(from);
    for (size_t i = 0; i < clip.runners.size(); ++i) {
        PitchClip::Runner& other = clip.runners[i];
        if (static_cast<int>(i) == man || other.keeper) continue;
        const Point here = other.At(from);
        const bool left = !other.own && here.x < start.x + kBehind;
        const float to = left ? std::min(here.x + run, end.x - kBehind) : here.x + 0.9f * run;
        other.RunTowards({std::clamp(to, here.x, std::max(kLast, here.x)),
                          Pitch::kMiddle + (here.y - Pitch::kMiddle) * 0.7f},
                         from, until, 7.5f);
    }
}

// How far his words say that he gets: to the line, or to the last of them.
float WithBall::Reach() const {
    return Is({"knock_past"}) ? 100 : Is({"slalom_between_lines"}) ? 80 : 0;
}

void WithBall::Carry() {
    const bool stays = aim.kind == OptionAim::Shot || Distance(aim.to, Now(hero)) < 1;
    Point to = stays ? Point{Now(hero).x + 4, Now(hero).y} : aim.to;
    // Whoever stands before him is behind him then.
    constexpr float kBefore = 8, kPast = 2.5f;
    const int rival = RivalAt({Now(hero).x + kBefore / 2, Now(hero).y}, kBefore / 2);
    if (rival >= 0 && to.x > Now(hero).x) to.x = std::clamp(Now(rival).x + kPast, to.x, 101.5f);
    to.x = std::max(to.x, Reach());
    constexpr float kSteps = 15, kWhole = 50;
    const bool far = to.x - Now(hero).x > kSteps;
    if (far) clip.view.reset();
    far ? RunWithBall(hero, to, kWhole, 8) : RunWithBall(to);
    KeepInView(Now(hero));
    const float from = clip.Until();
    clip.Carry(hero, from + 0.35f);
    End(from, 0.35f);
}

// They come, and he keeps his body between them and the ball.
void WithBall::Hold() {
    const float from = clip.Until(), until = from + 1.3f;
    Chase(hero, from, until);
    clip.Carry(hero, until);
    End(until - 0.4f, 0.4f);
}

// Both go into it, and he comes out with the ball.
void WithBall::WinDuel() {
    const int rival = RivalAt(Now(hero));
    if (rival < 0) return Carry();
    constexpr float kBody = 1.9f;
    const Point mine = Now(hero), his = Now(rival), meet = Between(mine, his, 0.5f);
    const float from = clip.Until(), away = std::max(Distance(mine, his), 2 * kBody);
    const float until = from + std::clamp((away / 2 - kBody) / 6, 0.35f, 1.1f);
    Man(hero).RunTo(Between(meet, mine, 2 * kBody / away), from, until);
    Man(rival).RunTo(Between(meet, his, 2 * kBody / away), from, until);
    clip.Carry(hero, until + 0.25f);
    const float aside = mine.y < his.y ? -4.2f : 4.2f;
    Man(hero).RunTowards({std::min(meet.x + 4, 101.0f), meet.y + aside}, until + 0.2f, until + 1.1f,
                         7);
    clip.Carry(hero, until + 1.1f);
    End(until + 0.5f, 0.6f);
}

// They take it off him where he stands, or on his way.
void WithBall::Tackled(int rival) {
    if (rival < 0) rival = RivalAt(Now(hero));
    if (rival < 0) return Carry();
    const float from = clip.Until();
    const float far = Distance(Now(rival), BesideBall(clip.End(), Now(hero), Now(rival)));
    const float until = from + std::clamp(far / 7.5f, 0.4f, 1.7f);
    const Point way =
        aim.kind == OptionAim::Dribble
            ? aim.to
            : Point{std::min(Now(hero).x + 3, std::max(103.0f, Now(hero).x)), Now(hero).y};
    Man(hero).RunTowards(way, from, until, GivesGround(way) ? kBackwards : 3.5f);
    clip.Carry(hero, until);
    const Point ball = clip.End();
    Man(rival).RunTo(BesideBall(ball, Now(hero), Man(rival).At(from)), from, until);
    clip.Happens(PitchBeat::Tackle, until, ball);
    const float out = ball.y < 34 ? 1.0f : -1.0f;
    Man(rival).RunTowards({ball.x - 5.5f, ball.y + 4.5f * out}, until, until + 0.9f, 7);
    clip.Pass(rival, until + 0.6f, {0.1f, 0, true});
    End(until, 0.9f);
    clip.Carry(rival, clip.length);
}

// He runs into their box, and somebody comes too late. The ball rolls on, and nobody wants it.
void WithBall::BroughtDown() {
    constexpr float kInside = 91, kLies = 1.7f;
    const Point here = Now(hero);
    const Point spot{std::clamp(here.x + 4, kInside, 96.0f), 34 + (here.y - 34) * 0.6f};
    const float from = clip.Until();
    const float until = from + std::clamp(Distance(here, spot) / 8, 0.7f, 2.4f);
    Man(hero).RunTo(spot, from, until);
    clip.Carry(hero, until);
    const int rival = RivalAt(spot);
    if (rival >= 0) {
        const Point starts = Man(rival).At(from);
        const float away = std::max(Distance(starts, spot), 0.1f);
        Man(rival).RunTo(Between(spot, starts, 2.3f / std::max(away, 2.3f)), from, until);
    }
    clip.MakeRoom(from, until, {hero, rival});
    clip.Happens(PitchBeat::Foul, until, spot);
    clip.fallsAt = until;
    clip.Fly({std::min(spot.x + 6, 103.0f), spot.y < 34 ? spot.y - 3 : spot.y + 3}, until + 1.1f,
             {0.05f, 0, true});
    clip.slowFrom = until - 0.25f;
    clip.slowTo = until + 0.3f;
    clip.view = {{93, 34}, 1.9f};
    End(until, kLies);
    clip.Lie(clip.length);
}
