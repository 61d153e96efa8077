// He passes: it gets there, comes back to him, or goes astray.
#include <algorithm>
#include <cmath>

#include "UI/Pitch/PitchShot.h"
#include "UI/Pitch/WithBall.h"

using Pitch::Between;
using Pitch::Distance;

// He and the ball meet there.
void WithBall::Send(int mate, Point spot, float metresASecond, float curve) {
    const float from = clip.Until(), away = Distance(clip.End(), spot);
    const float runs = Distance(Now(mate), spot) / metresASecond;
    const float arrives = from + std::max(std::clamp(away / kPassSpeed, 0.4f, 1.7f), runs);
    KeepUntil(arrives - away / kSlowPass);
    Man(mate).RunTo(spot, from, arrives);
    const float height = away > 22 ? 0.75f : away > 14 && curve != 0 ? 0.5f : 0.06f;
    clip.Pass(mate, arrives, {height, 0.5f * curve, height < 0.2f});
    clip.MakeRoom(from, arrives, {hero, mate});
}

// To a team-mate who comes a step towards the goal, or into his run.
int WithBall::PlayTo(Point place) {
    const int mate = MateAt(place);
    if (mate < 0) return -1;
    const Point here = Now(mate);
    const bool runs = aim.beyond > 0 && here.x > clip.End().x;
    // Whoever is not before the goal yet when a corner is taken runs there.
    const bool arrives = scene.archetype == PitchArchetype::CornerKick && here.x < 95 &&
                         Distance(here, clip.End()) > 22;
    const float step = arrives ? 6 : 2.5f;
    runs ? Send(mate, BehindHisMan(here), 7.5f, aim.curve)
         : Send(mate, {std::max(here.x, std::min(here.x + step, 101.0f)), here.y}, kJog, aim.curve);
    return mate;
}

// He starts when it is played, and runs round whoever stands before him.
Point WithBall::BehindHisMan(Point here) const {
    constexpr float kPast = 2.5f, kLast = 98;
    const int rival = RivalAt({here.x + 4, here.y}, 5);
    const float to = std::max(here.x + aim.beyond, rival < 0 ? 0 : Now(rival).x + kPast);
    return {std::max(std::min(to, kLast), here.x), here.y + AsideOf(here)};
}

float WithBall::AsideOf(Point here) const {
    constexpr float kAside = 2.5f;
    const int rival = RivalAt({here.x + 4, here.y}, 5);
    return rival < 0 ? 0 : Now(rival).y < here.y ? kAside : -kAside;
}

// Returns who has the ball then.
int WithBall::Pass() {
    constexpr float kHolds = 0.8f, kAtHisBack = 4;
    if (Is({"hold_up_link"})) {
        Chase(hero, clip.Until(), clip.Until() + kHolds, kAtHisBack);
        clip.Carry(hero, clip.Until() + kHolds);
    }
    const float given = clip.Until();
    const int mate = PlayTo(aim.kind == OptionAim::Pass ? aim.to : Now(hero));
    if (mate < 0) {
        RunPast();
        return hero;
    }
    if (GetsItBack()) {
        GetBack(mate, given);
        return hero;
    }
    if (RunsAfterIt()) DrawAway(given);
    return mate;
}

// Where he runs as soon as he has given it.
Point WithBall::BehindThem(float given) {
    const Point here = Man(hero).At(given);
    if (aim.then) return *aim.then;
    if (Is({"fullback_underlap"}))  // into the box
        return {std::clamp(here.x + 10, 91.0f, 97.0f), 34 + (here.y - 34) * 0.55f};
    const float inside = scene.IsDeadBall() ? 0.45f : 0.25f;
    return {std::min(here.x + 10, 99.0f), here.y + (34 - here.y) * inside};
}

// It comes into his way.
void WithBall::GetBack(int mate, float given) {
    const Point here = Man(hero).At(given), spot = BehindThem(given);
    const float from = clip.Until() + Touch();
    clip.Carry(mate, from);
    const float flies = Distance(clip.End(), spot) / kPassSpeed;
    const float arrives = std::max(from + std::max(flies, 0.35f), given + Distance(here, spot) / 8);
    KeepUntil(arrives - Distance(clip.End(), spot) / kSlowPass);
    Man(hero).RunTo(spot, given, arrives);
    clip.Pass(hero, arrives, {0.06f, 0, true});
    clip.MakeRoom(from, arrives, {hero, mate});
}

// He runs on without it, and whoever is near goes with him.
void WithBall::DrawAway(float given) {
    constexpr float kLate = 0.5f;
    const Point here = Man(hero).At(given), spot = BehindThem(given);
    const float until = std::max(clip.Until() + 0.6f, given + Distance(here, spot) / 7);
    Man(hero).RunTowards(spot, given, until, 7);
    for (const int rival : {RivalAt(here), RivalAt(spot)})
        if (rival >= 0) Man(rival).RunTowards(Man(hero).At(until), given + kLate, until, 4.5f);
}

// He has come through, and then they read his pass.
void WithBall::PassesTooLate() {
    if (aim.kind != OptionAim::Stand) RunPast();
    const Point here = Now(hero);
    if (Is({"knock_past"})) return Intercepted({std::min(here.x + 9, 102.0f), here.y});  // his ball
    const bool intoTheBox = Is({"take_on_fullback", "box_to_box_run"});
    const int mate = MateAt(intoTheBox ? Point{97, 34} : here);
    mate < 0 ? Tackled() : Intercepted(Now(mate));
}

// In a one-two the second pass is the one that goes astray, unless the first was cut out.
void WithBall::LosePass() {
    const float given = clip.Until();
    const BallTold lost = answer.result.ball;
    const bool comesBack = IsOneTwo() && answer.result.failKind == MomentFailKind::None;
    if (const int mate = comesBack ? PlayTo(aim.to) : -1; mate >= 0) {
        clip.Carry(mate, clip.Until() + Touch());
        const Point spot = BehindThem(given);
        Man(hero).RunTowards(spot, given, clip.Until() + 1, 7.5f);
        return lost == BallTold::PastHim ? FliesPast(hero, spot) : Intercepted(spot);
    }
    const int mate = MateAt(aim.to);
    if (mate >= 0 && lost == BallTold::AtHisFeet) return BouncesOff(mate);
    if (mate >= 0 && lost == BallTold::PastHim)
        return FliesPast(mate, aim.beyond > 0 ? aim.End() : Now(mate));
    if (mate >= 0 && lost == BallTold::Beaten) return BeatenTo(mate);
    Intercepted(aim.to);
}

// No pass creeps along because somebody needs time to get to it: it is played later, unless he
// heads it.
void WithBall::KeepUntil(float kicks) {
    if (kicks <= clip.Until() || scene.ballHeight > 0) return;
    const int holder = clip.BallAt(clip.Until()).carrier;
    const int had = clip.ball.empty() ? carrier : std::max(holder, clip.ball.back().receiver);
    had < 0 ? clip.Lie(kicks) : clip.Carry(had, kicks);
}

// One of theirs is between him and the ball when it comes.
void WithBall::BeatenTo(int mate) {
    constexpr float kBefore = 3.4f;
    const float start = clip.Until();
    const Point from = clip.End(), place = Now(mate);
    const int rival = RivalAt(place);
    if (rival < 0) return Intercepted(place);
    const float away = Distance(from, place);
    const Point meets = Between(place, from, kBefore / std::max(away, kBefore));
    const float sees = std::max(start - 0.8f, 0.0f);
    const float until =
        std::max(start + std::max(away / kPassSpeed, 0.5f), sees + Distance(Now(rival), meets) / 7);
    KeepUntil(until - Distance(from, meets) / kSlowPass);
    Man(rival).RunTo(meets, sees, until);
    clip.Pass(rival, until, {scene.IsDeadBall() ? 1.1f : 0.6f, 0, false});
    clip.MakeRoom(start, until, {hero, mate, rival});
    HeadAway(rival, until);
}

// Before their own goal nobody keeps a ball that was kicked into the crowd.
void WithBall::HeadAway(int rival, float contact) {
    constexpr float kBox = 88.5f;
    const Point place = clip.End();
    const bool clears = scene.IsDeadBall() && place.x > kBox;
    clip.Happens(clears ? PitchBeat::Clearance : PitchBeat::Interception, contact, place);
    clears ? ClearAway(contact, place, -1) : Keep(rival, contact);
}

// It was to come to that place. He turns after it, and one of theirs is there first.
void WithBall::FliesPast(int man, Point place) {
    constexpr float kBeyond = 8, kAside = 5, kRolls = 16;
    const float start = clip.Until();
    const Point from = clip.End();
    const float length = std::max(Distance(from, place), 1.0f);
    const Point way{(place.x - from.x) / length, (place.y - from.y) / length};
    const auto behind = [&](float aside) {
        return Point{std::clamp(place.x + kBeyond * way.x - aside * way.y, 3.0f, 102.0f),
                     std::clamp(place.y + kBeyond * way.y + aside * way.x, 3.0f, 65.0f)};
    };
    Point end = behind(kAside);
    int rival = RivalAt(end);
    if (rival < 0) return Intercepted(place);
    if (const int other = RivalAt(behind(-kAside));
        Distance(Now(other), behind(-kAside)) < Distance(Now(rival), end)) {
        end = behind(-kAside);
        rival = other;
    }
    const float away = Distance(from, end), runs = Distance(Now(rival), end) / kSprint;
    const float until = start + std::max({away / kRolls, runs, 0.6f});
    Man(rival).RunTo(end, start, until);
    const float late = start + 0.6f * (until - start);
    Man(man).RunTowards(Between(place, end, 0.6f), late, until + 0.6f, 6);
    const bool lifted = away > 26 || Is({"long_ball"});
    const float height = scene.IsDeadBall() ? 1.1f : lifted ? 0.75f : 0.06f;
    clip.Pass(rival, until, {height, 0, height < 0.2f});
    clip.MakeRoom(start, until, {hero, man, rival});
    Keep(rival, until);
}

// It gets to his feet and not under his control.
void WithBall::BouncesOff(int mate) {
    constexpr float kClose = 4.2f, kLoose = 0.55f;
    const float given = clip.Until();
    const int rival = RivalAt(Now(mate));
    if (rival < 0) return Intercepted(aim.to);
    const Point his = Now(rival), mine = Now(mate);
    const float away = std::max(Distance(his, mine), 0.1f);
    PlayTo(mine);
    const float arrives = std::max(clip.Until(), given + (away - kClose) / kSprint);
    clip.Carry(mate, arrives);
    if (away > kClose) Man(rival).RunTo(Between(Now(mate), his, kClose / away), given, arrives);
    clip.Pass(rival, arrives + kLoose, {0.3f, 0, false});
    Keep(rival, clip.Until());
}

// Also the hero.
Point WithBall::NearestOfOurs(Point place, float at) const {
    Point nearest{-99, 0};
    for (const PitchClip::Runner& man : clip.runners)
        if (man.own && !man.keeper && Distance(man.At(at), place) < Distance(nearest, place))
            nearest = man.At(at);
    return nearest;
}

// They have it, and go off with it.
void WithBall::Keep(int rival, float from) {
    constexpr float kRoom = 4.5f;  // round whoever is in his way
    const Point here = Man(rival).At(from), his = NearestOfOurs(here, from);
    const bool meets = Distance(here, his) < 9 && std::abs(here.y - his.y) < kRoom;
    const float to = !meets ? here.y : his.y + (here.y < his.y ? -kRoom : kRoom);
    Man(rival).RunTowards({here.x - 6, to}, from, from + 1, 6);
    KeepInView(here);
    End(from, 1);
    clip.Carry(rival, clip.length);
}

// So that it flies over whoever it was meant for.
float WithBall::CurveOver(Point mate, Point from, Point to) {
    const float length = std::max(Distance(from, to), 1.0f), most = 0.6f * length;
    const Point way{(to.x - from.x) / length, (to.y - from.y) / length};
    const Point off{mate.x - from.x, mate.y - from.y};
    const float share = std::clamp((off.x * way.x + off.y * way.y) / length, 0.3f, 0.7f);
    const float beside = off.y * way.x - off.x * way.y;
    return std::clamp(beside / (2 * share * (1 - share)), -most, most);
}

// Their keeper comes out for it.
void WithBall::Claimed() {
    const int keeper = Keeper();
    constexpr float kComesOut = 10;
    const Point from = clip.End(), gate = Now(keeper);
    const Point meant = aim.kind == OptionAim::Pass ? aim.to : from;
    const Point meets =
        Between(gate, meant, std::min(kComesOut / std::max(Distance(gate, meant), 1.0f), 0.6f));
    const float until = clip.Until() + std::max(Distance(from, meets) / kPassSpeed, 0.6f);
    Man(keeper).RunTo(meets, std::max(until - 1.2f, 0.0f), until);
    clip.Pass(keeper, until, {0.9f, CurveOver(meant, from, meets), false});
    clip.Happens(PitchBeat::Interception, until, meets);
    clip.view.reset();
    End(until, 1);
    clip.Carry(keeper, clip.length);
}

void WithBall::Intercepted(Point to) {
    if (answer.result.ball == BallTold::ToKeeper) return Claimed();
    const Point from = clip.End();
    // Whoever can cut it out first; a cross doesn't get past the man before him.
    const bool corner = scene.archetype == PitchArchetype::CornerKick;
    const bool atOnce = Is({"cross"});
    int rival = RivalAt(Between(from, to, corner ? 0.75f : atOnce ? 0.15f : 0.5f), 12);
    if (rival < 0) rival = RivalAt(to);
    if (rival < 0) return Tackled();
    const float length = std::max(Distance(from, to), 1.0f);
    const Point here = Now(rival), way{(to.x - from.x) / length, (to.y - from.y) / length};
    float along = std::clamp((here.x - from.x) * way.x + (here.y - from.y) * way.y,
                             (atOnce ? 0.12f : 0.3f) * length, 0.85f * length);
    // The longer he has to run, the farther the ball has come.
    const float runs = Distance(here, Between(from, to, along / length)) / kSprint;
    along = std::max(along, std::min(kSlowPass * runs, 0.85f * length));
    const Point meets = Between(from, to, along / length);
    const float start = clip.Until();
    const float until =
        start + std::max({along / kPassSpeed, Distance(here, meets) / kSprint, 0.35f});
    KeepUntil(until - along / kSlowPass);
    Man(rival).RunTo({meets.x + 1.2f, meets.y}, std::max(start - 0.3f, 0.0f), until);
    clip.Pass(rival, until, {0.08f, 0, true});
    HeadAway(rival, until);
}

// Who can play it to him; -1 when nobody is near enough.
int WithBall::MateAtBall() const {
    constexpr float kReach = 5;
    const int mate = MateAt(clip.ballStart);
    if (mate < 0) return -1;
    const Point his = clip.runners[static_cast<size_t>(mate)].At(0);
    return Distance(his, clip.ballStart) < kReach ? mate : -1;
}

// Whoever it is for has set off too early: he stands behind their last man when it is played.
void WithBall::Offside() {
    if (Is({"poach"})) return FollowsUpTooEarly();
    const bool himself = aim.kind != OptionAim::Pass || IsOneTwo() || RunsThrough();
    int mate = himself ? MateAtBall() : -1;
    const bool waitsForIt = mate >= 0 && carrier != hero;
    if (waitsForIt && carrier < 0) clip.Pass(mate, 0.2f);
    if (!waitsForIt) BringBall();
    const float from = clip.Until();
    if (!waitsForIt)
        mate = MateAt(aim.kind == OptionAim::Pass ? aim.to : Point{Now(hero).x - 6, Now(hero).y});
    if (mate < 0) return Tackled();
    if (himself && !waitsForIt) PlayTo(Man(mate).At(0));
    const int early = himself ? hero : mate;
    const float line =
        RunBeyond(early, scene.IsDeadBall() && !himself ? 0 : from, himself ? mate : hero);
    const Point place = Now(early);
    const float played = clip.Until(), away = Distance(clip.End(), place);
    const float until = played + std::clamp(away / kPassSpeed, 0.5f, 1.7f);
    Man(early).RunTowards({std::min(place.x + 4, 103.0f), place.y}, played, until, kJog);
    clip.Pass(early, until, {away > 18 ? 0.7f : 0.06f, 0, false});
    clip.MakeRoom(played, until, {hero, mate});
    Flag(early, line);
}

// The ball waits until he is behind their last man. Returns where that one stands then.
float WithBall::RunBeyond(int man, float from, int holder) {
    constexpr float kBeyond = 3.2f, kRuns = 7.5f, kComesUp = 5, kTheirHalf = 55;
    float last = 0;
    for (const PitchClip::Runner& other : clip.runners)
        if (!other.own && !other.keeper) last = std::max(last, other.At(from).x);
    const Point here = Man(man).At(from);
    const float least = std::max(kTheirHalf, clip.End().x + 2);
    const float most = std::max(least, last + kBeyond);
    const float needs =
        std::max({(least - here.x) / kRuns, (most - here.x) / (kRuns + kComesUp), 0.3f});
    const float played = std::max(clip.Until() + 0.15f, from + needs);
    const float runs = std::clamp(most - here.x, 0.0f, kRuns * (played - from));
    const Point there{std::min(here.x + runs, 103.0f), here.y + AsideOf(here)};
    const float line = std::min(last, there.x - kBeyond);
    Man(man).RunTo(there, from, played);
    ComeUp(line, here.y, from, played);
    const bool lies = !clip.ball.empty() && clip.ball.back().carrier < 0 &&
                      clip.ball.back().receiver < 0;  // the taker stands over it
    lies ? clip.Lie(played) : clip.Carry(holder, played);
    return line;
}

// Nobody of theirs stays behind the line, nor in the way of whoever runs there.
void WithBall::ComeUp(float line, float way, float from, float until) {
    constexpr float kRoom = 4, kBefore = 1.2f, kSpeed = 4;
    for (PitchClip::Runner& man : clip.runners) {
        const Point here = man.At(from);
        const float deepest = std::max(here.x, man.At(until).x);  // he may be running there
        if (man.own || man.keeper || deepest <= line - kBefore) continue;
        const float aside =
            here.y < way ? std::min(here.y, way - kRoom) : std::max(here.y, way + kRoom);
        man.RunTo({std::min(line - kBefore, here.x - kSpeed * (until - from)), aside}, from, until);
        man.inWall = false;
    }
}

void WithBall::Flag(int early, float line) {
    const float raised = clip.Until();
    clip.Happens(PitchBeat::Offside, raised, {line, Now(early).y});
    KeepInView(Now(early));
    End(raised, 1);
    clip.Carry(early, clip.length);
}
