#include "UI/Pitch/PitchClip.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "Platform/Lists.h"

using Pitch::Between;
using Pitch::Distance;

namespace {

constexpr float kAtHisFeet = 2.0f;  // metres from a player's middle, as large as he is drawn

// How fast a runner passes his place `i`: as fast as he gets from the one before to the one after.
Point Passing(const std::vector<PitchClip::Stand>& way, size_t i) {
    if (i == 0 || i + 1 == way.size()) return {};
    const PitchClip::Stand &before = way[i - 1], &after = way[i + 1];
    const float seconds = after.at - before.at;
    return {(after.place.x - before.place.x) / seconds, (after.place.y - before.place.y) / seconds};
}

// The part of his way that he runs at that second.
size_t PartAt(const std::vector<PitchClip::Stand>& way, float second) {
    size_t part = 0;
    while (part + 2 < way.size() && way[part + 1].at < second)
        ++part;
    return part;
}

Point Unit(Point way, Point otherwise) {
    const float length = std::hypot(way.x, way.y);
    return length < 0.001f ? otherwise : Point{way.x / length, way.y / length};
}

// A curve that leaves the straight line in its middle by half of `bend`.
Point Bent(Point from, Point to, float bend, float share) {
    const Point straight = Between(from, to, share);
    if (std::abs(bend) < 0.05f) return straight;
    const Point way = Unit({to.x - from.x, to.y - from.y}, {1, 0});
    const float off = 2 * share * (1 - share) * bend;
    return {straight.x - way.y * off, straight.y + way.x * off};
}

// One smooth curve through all his places.
Point OnWay(const std::vector<PitchClip::Stand>& way, float second) {
    if (way.size() < 2 || second <= way.front().at) return way.front().place;
    if (second >= way.back().at) return way.back().place;
    const size_t part = PartAt(way, second);
    const PitchClip::Stand &from = way[part], &to = way[part + 1];
    const float seconds = to.at - from.at, t = (second - from.at) / seconds;
    const Point leaving = Passing(way, part), arriving = Passing(way, part + 1);
    const float t2 = t * t, t3 = t2 * t;
    const float a = 2 * t3 - 3 * t2 + 1, b = (t3 - 2 * t2 + t) * seconds, c = 3 * t2 - 2 * t3,
                d = (t3 - t2) * seconds;
    return {a * from.place.x + b * leaving.x + c * to.place.x + d * arriving.x,
            a * from.place.y + b * leaving.y + c * to.place.y + d * arriving.y};
}

}  // namespace

void PitchClip::View::Show(Point place) {
    const float wide = kWide / zoom - kEdge, high = kHigh / zoom - kEdge;
    centre = {std::clamp(centre.x, place.x - wide, place.x + wide),
              std::clamp(centre.y, place.y - high, place.y + high)};
}

float PitchClip::View::ZoomFor(Point least, Point most) {
    return std::min(kWide / ((most.x - least.x) / 2 + kEdge),
                    kHigh / ((most.y - least.y) / 2 + kEdge));
}

Point PitchClip::Runner::At(float second) const {
    const Point place = OnWay(way, second);
    if (aside.empty()) return place;
    const float step_ = std::clamp(second / step, 0.0f, static_cast<float>(aside.size() - 1));
    const auto first = static_cast<size_t>(step_);
    const size_t next = std::min(first + 1, aside.size() - 1);
    const Point off = Between(aside[first], aside[next], step_ - static_cast<float>(first));
    return {place.x + off.x, place.y + off.y};
}

Point PitchClip::Runner::Speed(float second) const {
    constexpr float kMoment = 0.04f;
    const Point before = At(second - kMoment), after = At(second + kMoment);
    return {(after.x - before.x) / (2 * kMoment), (after.y - before.y) / (2 * kMoment)};
}

static constexpr float kTurnsRound = 0.3f;  // seconds

void PitchClip::Runner::RunTo(Point place, float from, float until) {
    const Point here = At(from);
    turned = std::min(turned, from + kTurnsRound);
    std::erase_if(way, [from](const Stand& stand) { return stand.at > from - 0.05f; });
    way.push_back({from, here});
    way.push_back({std::max(until, from + 0.1f), place});
}

void PitchClip::Runner::RunTowards(Point place, float from, float until, float metresASecond) {
    const Point here = At(from);
    const float wanted = Distance(here, place), reach = metresASecond * (until - from);
    RunTo(wanted > reach ? Between(here, place, reach / wanted) : place, from, until);
}

void PitchClip::Carry(int runner, float until) {
    const float from = Until();
    if (until > from) ball.push_back({.from = from, .to = until, .carrier = runner});
}

void PitchClip::Fly(Point to, float until, const PitchFlight& flight) {
    const float from = Until();
    ball.push_back(
        {.from = from, .to = std::max(until, from + 0.05f), .end = to, .flight = flight});
}

void PitchClip::Pass(int runner, float until, const PitchFlight& flight) {
    Fly({}, until, flight);
    ball.back().receiver = runner;
}

void PitchClip::MakeRoom(float from, float until, std::initializer_list<int> except) {
    std::vector<Stand> low;  // where the ball hits a man
    for (float at = from + 0.08f; at < until - 0.04f; at += 0.04f)
        if (const Ball now = BallAt(at); now.height <= 0.5f) low.push_back({at, now.place});
    for (size_t i = 0; i < runners.size(); ++i) {
        Runner& man = runners[i];
        if (man.inWall || Contains(except, static_cast<int>(i))) continue;
        float nearest = kRoom, aside = 0, passes = from;
        for (const Stand& pass : low) {
            const Point place = man.At(pass.at);
            const float away = Distance(pass.place, place), off = place.y - pass.place.y;
            if (away >= nearest) continue;
            nearest = away;
            aside = (off < 0 ? -kRoom : kRoom) - off;
            passes = pass.at;
        }
        if (nearest >= kRoom) continue;
        constexpr float kSees = 0.3f, kSteps = 5;   // seconds, and metres a second
        if (goesOn && man.way.back().at <= from) {  // he stands there
            const Point place = man.At(passes);
            man.RunTowards({place.x, place.y + aside}, std::max(from - kSees, 0.0f), passes,
                           kSteps);
            continue;
        }
        for (Stand& stand : man.way) {
            const float most = goesOn ? kSteps * stand.at : kRoom * 2;
            if (stand.at > from - 0.5f) stand.place.y += std::clamp(aside, -most, most);
        }
    }
}

void PitchClip::BeginWithRun(int runner, Point from, float seconds) {
    ForEachTime([seconds](float& at) { at += seconds; });
    std::vector<Stand>& way = runners[static_cast<size_t>(runner)].way;
    way.insert(way.begin(), {0, from});
    ball.insert(ball.begin(), {.from = 0, .to = seconds, .receiver = runner});
}

// But for the hero, who would have been asked, and for whoever it has just come off.
int PitchClip::NearestOf(bool own, Point place, const Beat& cameOff) const {
    constexpr float kStoppedIt = 3.5f;
    int nearest = -1;
    float least = 99;
    for (size_t i = 0; i < runners.size(); ++i) {
        const Runner& man = runners[i];
        const Point here = man.At(cameOff.at);
        const float away = Distance(here, place);
        if (man.own != own || man.keeper || man.hero || away >= least) continue;
        if (Distance(here, cameOff.place) < kStoppedIt) continue;
        least = away;
        nearest = static_cast<int>(i);
    }
    return nearest;
}

// Whoever defends that half gets it, if he is near. Kicks from the spot may have ended the
// game.
void PitchClip::GoForFreeBall() {
    using enum PitchBeat;
    constexpr std::array kComesOff = {Save, Post, Bar, Block, OffTheLine, Clearance};
    if (beats.empty() || !Contains(kComesOff, beats.back().kind)) return;
    const Beat off = beats.back();
    const auto comesOff = std::find_if(ball.begin(), ball.end(), [&off](const Leg& leg) {
        return std::abs(leg.from - off.at) < 0.02f;
    });
    const bool isFree = std::all_of(
        comesOff, ball.end(), [](const Leg& leg) { return leg.carrier < 0 && leg.receiver < 0; });
    const bool fromSpot = ballStart == Pitch::kPenaltySpot && beats.size() == 1;
    if (comesOff == ball.end() || !isFree || fromSpot) return;

    constexpr float kSees = 0.15f, kRuns = 8, kTooFar = 16;
    const Point lies = End();
    const bool first = off.place.x < Pitch::kCentreSpot.x;
    int gets = -1;
    float until = std::max(comesOff->to, off.at + 1);
    for (const bool own : {first, !first}) {
        const int man = NearestOf(own, lies, off);
        if (man < 0) continue;
        Runner& runner = runners[static_cast<size_t>(man)];
        const float away = Distance(runner.At(off.at), lies);
        if (own == first && away < kTooFar) {
            gets = man;
            until = std::max(comesOff->to, off.at + kSees + away / kRuns);
        }
        runner.RunTowards(lies, off.at + kSees, until, gets == man ? kRuns : kRuns - 2);
    }
    if (gets < 0) return;
    const PitchFlight back = comesOff->flight;
    ball.erase(comesOff, ball.end());
    Pass(gets, until, back);
    length = std::max(length, until + kSees);
    Carry(gets, length);
}

void PitchClip::Finish() {
    GoForFreeBall();
    KeepApart();
    BendRoundMen();
    HoldToPaceOfMen();
}

namespace {

// Moves men out of each other, moment by moment. Whoever has to do with the ball stays on his way
// when it is near, and the others step aside.
class Elbows {
public:
    Elbows(const std::vector<PitchClip::Runner>& men, std::vector<char> playsBall)
        : men(men),
          playsBall(std::move(playsBall)),
          own(men.size()),
          off(men.size()),
          place(men.size()),
          can(men.size()) {}

    // `most`: how far anybody gets in this time.
    void Settle(float second, Point ball, int rounds, float most) {
        for (size_t i = 0; i < men.size(); ++i)
            own[i] = men[i].At(second);
        for (int round = 0; round < rounds; ++round) {
            for (size_t i = 0; i < men.size(); ++i) {
                place[i] = {own[i].x + off[i].x, own[i].y + off[i].y};
                const float near = (Distance(place[i], ball) - 2.6f) / 3;
                can[i] = men[i].keeper ? 0 : playsBall[i] ? std::clamp(near, 0.0f, 1.0f) : 1;
            }
            for (size_t i = 0; i < men.size(); ++i)
                Push(i, most / static_cast<float>(rounds));
        }
    }

    const std::vector<Point>& Off() const { return off; }

private:
    float Apart(size_t one, size_t other) const {
        constexpr float kMen = 3.4f, kFromHero = 3.8f, kInWall = 2.5f;  // metres
        const bool stand = men[one].way.size() < 2 && men[other].way.size() < 2;
        if (stand || (men[one].inWall && men[other].inWall)) return kInWall;
        return men[one].hero || men[other].hero ? kFromHero : kMen;
    }

    void Push(size_t i, float most) {
        if (can[i] <= 0) return;
        Point push{-0.08f * off[i].x, -0.08f * off[i].y};  // back to his own way
        for (size_t other = 0; other < men.size(); ++other) {
            const float closer = Apart(i, other) - Distance(place[i], place[other]);
            if (other == i || closer <= 0) continue;
            const Point way = Unit({place[i].x - place[other].x, place[i].y - place[other].y},
                                   {0, i < other ? -1.0f : 1.0f});
            const float share = can[i] / (can[i] + can[other]);
            push = {push.x + share * closer * way.x, push.y + share * closer * way.y};
        }
        const float far = std::hypot(push.x, push.y), share = far > most ? most / far : 1;
        const Point on{place[i].x - off[i].x, place[i].y - off[i].y};
        const auto hold = [](float to, float from,
                             float most) {  // whoever is off it may stay there
            return std::clamp(to, std::min(from, 0.0f), std::max(from, most));
        };
        off[i] = {hold(place[i].x + can[i] * share * push.x, on.x, Pitch::kLength) - on.x,
                  hold(place[i].y + can[i] * share * push.y, on.y, Pitch::kWidth) - on.y};
    }

    const std::vector<PitchClip::Runner>& men;
    const std::vector<char> playsBall;
    std::vector<Point> own, off, place;  // on his own way, how far beside it, and where he is
    std::vector<float> can;
};

}  // namespace

// He has it at some time, or stops it.
bool PitchClip::PlaysBall(int runner) const {
    constexpr float kReach = 3;
    const auto& man = runners[static_cast<size_t>(runner)];
    return std::any_of(ball.begin(), ball.end(),
                       [runner](const Leg& leg) {
                           return leg.carrier == runner || leg.receiver == runner;
                       }) ||
           std::any_of(beats.begin(), beats.end(), [&man](const Beat& beat) {
               return Distance(man.At(beat.at), beat.place) < kReach;
           });
}

// As large as they are drawn, they would cover each other.
void PitchClip::KeepApart() {
    constexpr float kSidestep = 4;  // metres a second
    std::vector<char> playsBall;
    for (size_t i = 0; i < runners.size(); ++i)
        playsBall.push_back(PlaysBall(static_cast<int>(i)));
    Elbows crowd(runners, std::move(playsBall));
    std::vector<std::vector<Point>> aside(runners.size());
    for (float second = 0; second < length + kStep; second += kStep) {
        // Before they are seen they have all the time they need.
        if (second == 0)
            crowd.Settle(second, BallAt(second).place, goesOn ? 0 : 40, 40);
        else
            crowd.Settle(second, BallAt(second).place, 3, kSidestep * kStep);
        for (size_t i = 0; i < runners.size(); ++i)
            aside[i].push_back(crowd.Off()[i]);
    }
    for (size_t i = 0; i < runners.size(); ++i)
        runners[i].aside = std::move(aside[i]);
}

int PitchClip::AtFoot(Point place, float second) const {
    int nearest = -1;
    float least = 3;
    for (size_t i = 0; i < runners.size(); ++i) {
        const float away = Distance(runners[i].At(second), place);
        if (away >= least) continue;
        least = away;
        nearest = static_cast<int>(i);
    }
    return nearest;
}

// Where everybody is while the ball flies from `start` to `end`, but for those who kick it, get it
// or stop it. `at` is the share of the flight.
std::vector<PitchClip::Stand> PitchClip::MenAlong(const Leg& leg, Point start, Point end) const {
    constexpr int kLooks = 30;
    const bool isStopped = std::any_of(beats.begin(), beats.end(), [&leg](const Beat& beat) {
        return std::abs(beat.at - leg.to) < 0.05f;
    });
    const int kicker = AtFoot(start, leg.from), stopper = isStopped ? AtFoot(end, leg.to) : -1;
    std::vector<Stand> men;
    for (int man = 0; man < static_cast<int>(runners.size()); ++man) {
        const Runner& runner = runners[static_cast<size_t>(man)];
        const bool jumps = runner.inWall;  // or is jumped over
        if (jumps || man == kicker || man == stopper || man == leg.receiver) continue;
        for (int look = 1; look < kLooks; ++look) {
            const float share = static_cast<float>(look) / kLooks;
            men.push_back({share, runner.At(leg.from + share * (leg.to - leg.from))});
        }
    }
    return men;
}

// How far behind the nearer goal line.
static float Beyond(Point place) {
    return std::max(-place.x, place.x - Pitch::kLength);
}

// A pass swings round whoever stands in its way, or is lifted over him.
void PitchClip::BendRoundMen() {
    constexpr float kShortest = 5, kBody = 1.9f, kOverHeads = 0.75f, kWorthIt = 0.15f;
    constexpr float kOut = 0.9f;  // behind the line
    for (size_t i = 0; i < ball.size(); ++i) {
        Leg& leg = ball[i];
        const Point start = i == 0 ? ballStart : EndOf(i - 1), end = EndOf(i);
        const float length = Distance(start, end);
        if (leg.carrier >= 0 || length < kShortest) continue;
        const std::vector<Stand> men = MenAlong(leg, start, end);
        const auto hits = [&](const PitchFlight& flight) {
            float deepest = 0;
            for (const Stand& man : men) {
                const Ball now = InFlight(flight, start, end, man.at);
                if (now.height < kOverHeads)
                    deepest = std::max(deepest, kBody - Distance(now.place, man.place));
            }
            return deepest;
        };
        const bool isShot = leg.receiver < 0 && std::abs(end.x - Pitch::kCentreSpot.x) > 48;
        const PitchFlight wanted = leg.flight;
        // A shot that goes wide doesn't swing through the goal on its way.
        const float most = isShot ? std::max(Beyond(end), 0.0f) + 0.1f : kOut;
        const auto isOut = [&](const PitchFlight& flight) {
            for (const float share : {0.3f, 0.5f, 0.7f, 0.85f})
                if (Beyond(InFlight(flight, start, end, share).place) > most) return true;
            return false;
        };
        constexpr float kNever = 99;
        float least = isOut(wanted) ? kNever : hits(wanted);
        for (const float bend : {0.0f, 2.0f, -2.0f, 4.0f, -4.0f, 6.0f, -6.0f, 9.0f, -9.0f})
            for (const float lift : {0.0f, 1.1f, 1.7f}) {
                if (std::abs(bend) > 0.35f * length || (lift > 0 && isShot)) continue;
                PitchFlight other = wanted;
                other.curve += bend;
                if (lift > wanted.height) other = {lift, other.curve / 2, false};
                if (isOut(other)) continue;
                const float met = least > 0 ? hits(other) : 0;
                if (met > least - kWorthIt) continue;
                least = met;
                leg.flight = other;
            }
    }
}

void PitchClip::HoldToPaceOfMen() {
    constexpr float kFastest = 11.5f, kMoment = 0.03f;
    float most = 0;
    for (const Runner& man : runners) {
        Point here = man.At(0);
        for (float at = 0; at < length; at += kMoment) {
            const Point next = man.At(at + kMoment);
            most = std::max(most, Distance(here, next) / kMoment);
            here = next;
        }
    }
    stretched = std::clamp(most / kFastest, 1.0f, 1.35f);
    if (stretched <= 1) return;
    for (Runner& man : runners)
        man.step *= stretched;
    ForEachTime([this](float& at) { at *= stretched; });
}

template <class Change>
void PitchClip::ForEachTime(Change change) {
    for (Runner& man : runners) {
        for (Stand& stand : man.way)
            change(stand.at);
        if (man.turned > 0) change(man.turned);
        if (man.turns > 0) change(man.turns);
    }
    for (Leg& leg : ball) {
        change(leg.from);
        change(leg.to);
    }
    for (Beat& beat : beats)
        change(beat.at);
    for (float* at : {&seenAt, &length, &slowFrom, &slowTo, &actionAt})
        change(*at);
    if (fallsAt > 0) change(fallsAt);
}

void PitchClip::Mirror() {
    const auto turn = [](Point& place) { place.x = Pitch::kLength - place.x; };
    for (Runner& man : runners) {
        man.own = !man.own;
        if (man.runs) turn(*man.runs);
        for (Stand& stand : man.way)
            turn(stand.place);
        for (Point& off : man.aside)
            off.x = -off.x;
    }
    turn(ballStart);
    if (view) turn(view->centre);
    for (Leg& leg : ball) {
        turn(leg.end);
        leg.flight.curve = -leg.flight.curve;
    }
    for (Beat& beat : beats)
        turn(beat.place);
}

Point PitchClip::EndOf(size_t i) const {
    const Leg& leg = ball[i];
    const int holder = std::max(leg.carrier, leg.receiver);
    return holder >= 0 ? FeetOf(holder, leg.to) : leg.end;
}

PitchClip::Ball PitchClip::BallAt(float second) const {
    if (ball.empty()) return {ballStart};
    size_t i = 0;
    while (i + 1 < ball.size() && ball[i].to <= second)
        ++i;
    const Leg& leg = ball[i];
    if (leg.carrier >= 0) return {FeetOf(leg.carrier, second), 0, leg.carrier};
    const float share = std::clamp((second - leg.from) / (leg.to - leg.from), 0.0f, 1.0f);
    Ball flying = InFlight(leg.flight, i == 0 ? ballStart : EndOf(i - 1), EndOf(i), share);
    flying.receiver = leg.receiver;
    return flying;
}

PitchClip::Ball PitchClip::InFlight(const PitchFlight& flight, Point from, Point to, float share) {
    const float way = flight.rolls ? 1 - std::pow(1 - share, 1.35f) : share;
    return {Bent(from, to, flight.curve, way),
            std::sin(std::numbers::pi_v<float> * share) * flight.height};
}

const PitchClip::Leg* PitchClip::LastFlight() const {
    const auto last = std::find_if(ball.begin(), ball.end(), [this](const Leg& leg) {
        constexpr float kMoment = 0.05f;
        return leg.carrier < 0 && leg.from < seenAt - kMoment && leg.to > seenAt - kMoment;
    });
    return last == ball.end() ? nullptr : &*last;
}

// Where a player with the ball looks: where he runs, or at the goal that he attacks. He does not
// turn in an instant.
Point PitchClip::LookOf(int runner, float second) const {
    const Runner& man = runners[static_cast<size_t>(runner)];
    const float ahead = man.own ? 2 : -2;
    constexpr float kTurning = 0.07f;
    Point look{0.3f * ahead, 0};
    for (const float step : {-2.0f, -1.0f, 0.0f, 1.0f, 2.0f}) {
        const Point speed = man.Speed(second + kTurning * step);
        const Point way = Unit({speed.x + ahead, speed.y}, {0, 1});
        look = {look.x + way.x, look.y + way.y};
    }
    look = Unit(look, {ahead < 0 ? -1.0f : 1.0f, 0});
    float left = std::clamp((man.turned - second) / kTurnsRound, 0.0f, 1.0f);
    if (man.turns > 0)
        left = std::min(left, std::clamp((second - man.turns) / kTurnsRound, 0.0f, 1.0f));
    const float cos = std::cos(std::numbers::pi_v<float> * left);
    const float sin = std::sin(std::numbers::pi_v<float> * left);
    return {look.x * cos - look.y * sin, look.x * sin + look.y * cos};
}

Point PitchClip::FeetOf(int runner, float second) const {
    const Point place = runners[static_cast<size_t>(runner)].At(second);
    const Point look = LookOf(runner, second);
    return {place.x + look.x * kAtHisFeet, place.y + look.y * kAtHisFeet};
}

Point PitchClip::FacingOf(int runner, float second) const {
    const Ball now = BallAt(second);
    if (now.carrier == runner) return LookOf(runner, second);
    const Runner& man = runners[static_cast<size_t>(runner)];
    const Point place = man.At(second);
    constexpr float kRuns = 6;
    Point speed = man.Speed(second);
    if (man.runs) {
        const Point way = Unit({man.runs->x - place.x, man.runs->y - place.y}, {0, 0});
        speed = {kRuns * way.x, kRuns * way.y};
    }
    const Point atBall = Unit({now.place.x - place.x, now.place.y - place.y}, {1, 0});
    // The faster he runs, the more he looks ahead.
    constexpr float kWatchful = 2.5f;
    return Unit({speed.x + kWatchful * atBall.x, speed.y + kWatchful * atBall.y}, atBall);
}

int PitchClip::Hero() const {
    const auto hero =
        std::find_if(runners.begin(), runners.end(), [](const Runner& man) { return man.hero; });
    return hero == runners.end() ? -1 : static_cast<int>(hero - runners.begin());
}
