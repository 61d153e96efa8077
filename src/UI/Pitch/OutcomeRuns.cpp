// He runs with the ball, keeps it in a duel, or is stopped.
#include <algorithm>
#include <cmath>

#include "UI/Pitch/WithBall.h"

using Pitch::Between;
using Pitch::Distance;

void WithBall::RunWithBall(int man, Point to, float farthest, float metresASecond) {
    const float from = clip.Until(), far = Distance(Now(man), to);
    if (far > farthest) to = Between(Now(man), to, farthest / far);
    const float until = from + std::max(std::min(far, farthest) / metresASecond, 0.4f);
    Man(man).RunTo(to, from, until);
    clip.Carry(man, until);
    constexpr float kFree = 6.5f;
    Chase(man, from, until, kFree);
    clip.MakeRoom(from, until, {hero, man});
}

// The nearest rivals go after him, as near as `room`; his side moves up with him. Whom he has
// passed stays behind.
void WithBall::Chase(int man, float from, float until, float room) {
    constexpr float kBehind = 3, kLong = 12, kSee = 14;
    const Point goal = Man(man).At(until);
    const float run = std::abs(goal.x - Man(man).At(from).x);
    if (Man(man).own && run > kLong) return MoveUp(man, from, until, run);
    for (size_t i = 0; i < clip.runners.size(); ++i) {
        PitchClip::Runner& other = clip.runners[i];
        if (static_cast<int>(i) == man || other.keeper || GoesHisWay(i)) continue;
        const Point here = other.At(from);
        const float away = Distance(here, goal), up = other.own ? 5 : -5;
        if (other.own == Man(man).own)
            other.RunTowards({std::clamp(here.x + up, 2.0f, 103.0f), here.y}, from, until, kJog);
        else if (away < kSee && here.x < goal.x)
            other.RunTowards({std::min(here.x, goal.x - kBehind), here.y}, from, until, kJog);
        else if (away < kSee)
            other.RunTowards(Between(goal, here, room / std::max(away, 1.0f)), from, until, kJog);
    }
}

// The whole play goes with him to their goal. Only those whom he has left stay behind.
void WithBall::MoveUp(int man, float from, float until, float run) {
    constexpr float kBehind = 5, kLast = 97;
    const Point end = Man(man).At(until), start = Man(man).At(from);
    for (size_t i = 0; i < clip.runners.size(); ++i) {
        PitchClip::Runner& other = clip.runners[i];
        if (static_cast<int>(i) == man || other.keeper || GoesHisWay(i)) continue;
        const Point here = other.At(from);
        const bool left = !other.own && here.x < start.x + kBehind;
        const float to = left ? std::min(here.x + run, end.x - kBehind) : here.x + 0.9f * run;
        other.RunTowards({std::clamp(to, here.x, std::max(kLast, here.x)),
                          Pitch::kMiddle + (here.y - Pitch::kMiddle) * 0.7f},
                         from, until, 7.5f);
    }
}

// How far his words say that he gets: to the line, to their box, or to the last of them.
float WithBall::Reach() const {
    return Is({"knock_past"})             ? 100
           : Is({"box_to_box_run"})       ? 86
           : Is({"slalom_between_lines"}) ? 80
                                          : 0;
}

// He leaves his man behind him.
void WithBall::RunPast() {
    constexpr float kSteps = 15, kLongest = 32, kPast = 3.5f;
    const Point here = Now(hero);
    const bool stays = aim.kind == OptionAim::Shot || Distance(aim.to, here) < 1;
    Point to = stays ? Point{here.x + 4, here.y} : aim.to;
    to.x = std::max(to.x, std::min(Reach(), here.x + kLongest));
    const std::optional<Passed> man = InTheWay(here, to);
    const float far = Distance(here, to);
    if (man) to = Between(here, to, std::max(1.0f, (man->along + kPast) / far));
    to = {std::clamp(to.x, 2.0f, 101.5f), std::clamp(to.y, 3.0f, 65.0f)};
    const float from = clip.Until();
    if (far > kSteps) clip.view.reset();
    RunWithBall(hero, to, kLongest + 5, far > kSteps ? 8 : 7);
    if (Does(HeroMove::RoundKeeper)) LeaveKeeper(here, to, from);
    const auto by = [&](float share, Point place) {
        std::vector<PitchClip::Stand>& way = Man(hero).way;
        const float at = from + share * (clip.Until() - from);
        if (share > 0.1f && share < 0.9f) way.insert(way.end() - 1, {at, place});
    };
    if (man) {
        by(man->along / Distance(here, to), man->past);
        Man(man->rival).RunTowards(man->lunges, from, clip.Until(), 3);
        if (Is({"knock_past"})) KnockPast(*man, from);
    } else if (to.x < here.x - 1) {  // he turns with the ball
        const Point half = Between(here, to, 0.4f);
        by(0.4f, {half.x, half.y + (here.y < 34 ? 2.2f : -2.2f)});
    }
}

// Their keeper comes out for the ball and slides past him.
void WithBall::LeaveKeeper(Point here, Point to, float from) {
    constexpr float kMeets = 0.55f, kAside = 4, kSpeed = 6;
    const Point meets = Between(here, to, kMeets);
    const float aside = to.y < Pitch::kMiddle ? kAside : -kAside;
    Man(Keeper()).RunTowards({meets.x, meets.y + aside}, from, clip.Until(), kSpeed);
}

// The ball goes past him on one side, and the hero on the other.
void WithBall::KnockPast(const Passed& man, float from) {
    constexpr float kKicks = 0.15f, kBend = 7;
    const float until = clip.Until();
    const bool above = man.past.y < Now(man.rival).y;
    clip.ball.pop_back();  // he doesn't carry it
    clip.Carry(hero, from + kKicks);
    clip.Pass(hero, until, {0.05f, above ? kBend : -kBend, true});
}

// The first whom he meets, and where he gets past him.
std::optional<WithBall::Passed> WithBall::InTheWay(Point from, Point to) const {
    constexpr float kWide = 4, kBody = 3.4f;
    const float after = Is({"take_on_fullback", "knock_past"}) ? 9 : 3;  // he seeks him
    const float far = std::max(Distance(from, to), 1.0f);
    const Point way{(to.x - from.x) / far, (to.y - from.y) / far};
    std::optional<Passed> first;
    for (size_t i = 0; i < clip.runners.size(); ++i) {
        if (clip.runners[i].own) continue;
        const Point his = Now(static_cast<int>(i)), off{his.x - from.x, his.y - from.y};
        const float along = off.x * way.x + off.y * way.y, beside = off.y * way.x - off.x * way.y;
        if (along < 0.5f || along > far + after || std::abs(beside) > kWide) continue;
        if (first && first->along < along) continue;
        const float aside =
            beside < 0 ? std::max(kBody + beside, 0.0f) : std::min(beside - kBody, 0.0f);
        const float wrong = beside < 0 ? -1.5f : 1.5f;
        first = {static_cast<int>(i),
                 along,
                 {from.x + along * way.x - aside * way.y, from.y + along * way.y + aside * way.x},
                 {his.x - wrong * way.y - way.x, his.y + wrong * way.x - way.y}};
    }
    return first;
}

// They come, and he keeps his body between them and the ball.
void WithBall::Hold() {
    constexpr float kClose = 4.2f, kForGood = 1000;
    const float from = clip.Until(), until = from + 0.9f;
    Chase(hero, from, until, kClose);
    clip.Carry(hero, until);
    PitchClip::Runner& man = Man(hero);
    const int rival = RivalAt(Now(hero));
    if (man.turned > 0 || rival < 0 || Now(rival).x < Now(hero).x) return;
    man.turns = std::max(from, 0.01f);
    man.turned = kForGood;
}

// Both go into it, and he comes out with the ball.
void WithBall::WinDuel() {
    const int rival = RivalAt(Now(hero));
    if (rival < 0) return RunPast();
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
}

// He gets somewhere before they take it off him.
void WithBall::StoppedOnHisWay() {
    constexpr float kPartOfIt = 0.75f, kMeets = 4, kStep = 1.5f;
    const Point here = Now(hero);
    if (Is({"run_behind"})) RunWithBall(hero, BehindHisMan(here), 8, 7.5f);
    if (aim.kind == OptionAim::Dribble && aim.to.x > here.x) {
        const float far = Distance(here, aim.to);
        const std::optional<Passed> man = InTheWay(here, aim.to);
        const float gets = std::min(kPartOfIt * far, man ? man->along - kMeets : far);
        const float from = clip.Until();
        if (gets > kStep) RunWithBall(hero, Between(here, aim.to, gets / far), far, 7);
        const int rival = RivalAt(Now(hero));
        if (rival >= 0 && Now(rival).x < Now(hero).x)  // whom he has left comes after him
            Man(rival).RunTowards(Between(Now(hero), Now(rival), 0.3f), from, clip.Until(), 6.5f);
    }
    Tackled(answer.result.ball == BallTold::ToKeeper ? Keeper() : -1);
}

// He lets it go too far, and one of theirs is there first. While that one is far off, he still has
// it.
void WithBall::RunsFromHim() {
    constexpr float kAhead = 6.5f, kAtHisFeet = 1.6f, kRuns = 7.5f, kRolls = 0.5f, kRace = 0.9f;
    const Point here = Now(hero);
    const bool runs = aim.kind == OptionAim::Dribble && Distance(aim.to, here) > 1;
    const Point way = runs ? aim.to : Point{here.x + kAhead, here.y};
    const float far = Distance(here, way), from = clip.Until();
    const Point ahead = Between(here, way, kAhead / far);
    const int rival = RivalAt(ahead);
    if (rival < 0) return Tackled();
    const float away = Distance(Now(rival), ahead);
    const float kicks = from + std::clamp(away / kRuns - kRace, 0.0f, 1.5f);
    const float carries = kJog * (kicks - from);
    const Point lets = Between(here, way, carries / far);
    const Point end = Between(here, way, (carries + kAhead) / far);
    const Point there{end.x + kAtHisFeet, end.y};
    const float until = std::max(from + Distance(Now(rival), there) / kRuns, kicks + 0.7f);
    Man(rival).RunTo(there, from, until);
    if (kicks > from) {
        Man(hero).RunTo(lets, from, kicks);
        clip.Carry(hero, kicks);
    }
    Man(hero).RunTowards(Between(lets, end, 0.5f), kicks, until, kJog);
    clip.Fly(end, kicks + kRolls, {0.05f, 0, true});
    clip.Pass(rival, until, {0.05f, 0, true});
    clip.Happens(PitchBeat::Interception, until, end);
    Keep(rival, until);
}

// Whoever has come where he wanted doesn't wait there for them.
Point WithBall::FartherOn() const {
    constexpr float kOn = 6;
    const Point on =
        Between(aim.from, aim.to, 1 + kOn / std::max(Distance(aim.from, aim.to), 1.0f));
    return {std::clamp(on.x, 2.0f, 102.0f), std::clamp(on.y, 2.0f, 66.0f)};
}

// They take it off him where he stands, or on his way.
void WithBall::Tackled(int rival) {
    if (rival < 0) rival = RivalAt(Now(hero));
    if (rival < 0) return RunPast();
    const float from = clip.Until();
    const float far = Distance(Now(rival), BesideBall(clip.End(), Now(hero), Now(rival)));
    const float until = from + std::clamp(far / 7.5f, 0.4f, 1.7f);
    const Point way =
        aim.kind == OptionAim::Dribble
            ? FartherOn()
            : Point{std::min(Now(hero).x + 3, std::max(103.0f, Now(hero).x)), Now(hero).y};
    const bool facing = way.x < Now(hero).x - 1;  // he gives ground
    const float pace = facing ? 1.6f : aim.kind == OptionAim::Dribble ? 4.5f : 3.5f;
    Man(hero).RunTowards(way, from, until, pace);
    clip.Carry(hero, until);
    const Point ball = clip.End();
    Man(rival).RunTo(BesideBall(ball, Now(hero), Man(rival).At(from)), from, until);
    clip.Happens(PitchBeat::Tackle, until, ball);
    const float out = Man(rival).At(until).y < Man(hero).At(until).y ? -1.0f : 1.0f;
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
    const bool runs = aim.kind == OptionAim::Dribble && aim.to.x > here.x;
    const Point by = runs ? Between(here, aim.to, 0.6f) : here;  // first where his arrow leads
    const float turns = from + Distance(here, by) / 8;
    const float until = turns + std::clamp(Distance(by, spot) / 8, 0.7f, 2.4f);
    if (runs) Man(hero).RunTo(by, from, turns);
    Man(hero).RunTo(spot, turns, until);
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
