#include <algorithm>

#include "Platform/Lists.h"
#include "UI/Pitch/PitchShot.h"
#include "UI/Pitch/WithoutBall.h"

using Pitch::Between;
using Pitch::Distance;

static constexpr float kRuns = 7.5f;      // metres a second
static constexpr float kTooShort = 3.4f;  // from a ball that he doesn't reach

void WithoutBall::Play() {
    const bool won = answer.result.success;
    if (GuardsBreak(scene, action)) return GuardBreak(won);
    if (scene.IsDeadBall()) return FaceKick(won);
    if (carrier >= 0 && Man(carrier).keeper) return KeeperPlaysOut(won);
    won ? WinBall() : LoseBall();
}

// ---- He wins it ----

// First he gets there; only then does it leave.
void WithoutBall::WinBall() {
    using enum PitchArchetype;
    if (Does(HeroMove::StepUp)) return Trap();
    if (IsTheirs() && !StopsShot()) {
        if (answer.result.ball == BallTold::Passed) return CutOut();
        if (Waits() && aim.to.x <= Now(hero).x) return LetHimCome();
    }
    const bool blocks = StopsShot() || scene.archetype == GoalLineBlock;
    const bool clears = blocks || scene.archetype == BoxClearance || carrier == hero ||
                        (scene.IsDeadBall() && !answer.leadsToNext);
    const float contact = GetToBall();
    const Point place = clip.End();
    clip.Happens(blocks                     ? PitchBeat::Block
                 : clears                   ? PitchBeat::Clearance
                 : IsTheirs() && IsTackle() ? PitchBeat::Tackle
                                            : PitchBeat::Interception,
                 contact, place);
    clears ? ClearAway(contact, place, 1) : KeepBall(contact);
}

// Man against man; others win the ball by being where it comes.
bool WithoutBall::IsTackle() const {
    using enum HeroMove;
    return Does(Tackle) || Does(StayClose) || Does(FaceHim) || Does(GiveGround) || Does(Track);
}

bool WithoutBall::StopsShot() const {
    return Does(HeroMove::Block) || Does(HeroMove::GoalLine);
}

// Returns when he has it.
float WithoutBall::GetToBall() {
    const bool isTheirsFirst = StopsShot() || (IsTackle() && scene.ballHeight > 0);
    if (isTheirsFirst && !IsTheirs() && !scene.IsDeadBall()) FallToThem();
    if (IsTheirs() && StopsShot()) return StopInTheWay();
    const Point ball = clip.ballStart, from = Now(hero);
    const bool runsToIt = GoesHisWay(static_cast<size_t>(hero)) && !scene.IsDeadBall();
    if (IsTheirs() || scene.IsLoose() || runsToIt || Distance(ball, from) <= kTooShort)
        return GoForBall();
    // A ball in the air comes to him, or to where he runs.
    const bool runs = aim.kind == OptionAim::Run ||
                      (aim.kind == OptionAim::Tackle && Distance(aim.to, ball) > kTooShort);
    const Point meets = runs ? aim.to : from;
    const float contact = std::max(std::clamp(Distance(ball, meets) / kPassSpeed, 0.4f, 1.6f),
                                   Distance(from, meets) / kRuns);
    if (runs) Man(hero).RunTo(meets, 0, contact);
    if (!scene.IsDeadBall() && action->KnownAs() == "drop_deep") return GetSecondBall(contact);
    if (Does(HeroMove::Jump)) JumpWithHim(meets, contact);
    clip.Pass(hero, contact, {scene.IsDeadBall() ? 1.1f : 0.6f, 0, false});
    return contact;
}

// He has left the high ball to the man before him, who heads it on.
float WithoutBall::GetSecondBall(float there) {
    constexpr float kNear = 16, kDrops = 14;
    const int rival = RivalAt(Man(hero).At(0), kNear);
    if (rival < 0) {
        clip.Pass(hero, there, {0.6f, 0, false});
        return there;
    }
    const float flies = Distance(clip.ballStart, Now(rival)) / kPassSpeed;
    clip.Pass(rival, std::clamp(flies, 0.4f, 1.6f), {0.6f, 0, false});
    const float drops = Distance(clip.End(), Man(hero).At(there)) / kDrops;
    const float contact = std::max(there, clip.Until() + std::max(drops, 0.35f));
    clip.Pass(hero, contact, {0.5f, 0, false});
    return contact;
}

void WithoutBall::JumpWithHim(Point falls, float until) {
    constexpr float kNear = 14, kBody = 3.4f;
    const int rival = RivalAt(falls, kNear);
    if (rival < 0) return;
    const float away = std::max(Distance(falls, Now(rival)), kBody);
    Man(rival).RunTowards(Between(falls, Now(rival), kBody / away), 0, until, kRuns);
}

// What nobody has yet is theirs before anybody shoots.
void WithoutBall::FallToThem() {
    const int rival = RivalAt(clip.ballStart);
    if (rival < 0) return;
    const Point spot = BesideBall(clip.ballStart, {-99, 0}, Now(rival));
    const float there = std::max(Distance(Now(rival), spot) / kRuns, 0.3f);
    Man(rival).RunTo(spot, 0, there);
    clip.Pass(rival, there, {0.3f, 0, false});
    carrier = rival;
}

// Whoever has it shoots or crosses, and the hero is in the way.
float WithoutBall::StopInTheWay() {
    constexpr float kBefore = 4.2f, kStrikes = 0.3f, kFlies = 25;
    const Point ball = clip.End(), goal{0, Pitch::kMiddle};
    const Point meets =
        Does(HeroMove::GoalLine)
            ? aim.to
            : Between(ball, goal, kBefore / std::max(Distance(ball, goal), kBefore));
    const float flies = std::max(Distance(ball, meets) / kFlies, 0.15f);
    const float contact =
        std::max(Distance(Man(hero).At(0), meets) / kRuns, clip.Until() + kStrikes + flies);
    Man(hero).RunTo(meets, 0, contact);
    clip.Carry(carrier, contact - flies);
    clip.Pass(hero, contact, {0.2f, 0, false});
    return contact;
}

float WithoutBall::GoForBall() {
    const Point from = Now(hero);
    const float contact = std::clamp((Distance(clip.ballStart, from) - 1.7f) / kRuns, 0.4f, 1.4f);
    if (IsTheirs() && !MindsHimself(carrier)) Man(carrier).RunTowards(Danger(), 0, contact, 2.5f);
    carrier >= 0 ? clip.Carry(carrier, contact) : clip.Lie(contact);
    const Point holder = IsTheirs() ? Now(carrier) : Point{-99, 0};
    Man(hero).RunTo(BesideBall(clip.End(), holder, from), 0, contact);
    return contact;
}

// He is where the pass was to go.
void WithoutBall::CutOut() {
    constexpr float kLong = 16;
    const Point ball = clip.ballStart, from = Now(hero);
    const Point meets =
        Waits() ? aim.to
                : Between(ball, from, kTooShort / std::max(Distance(ball, from), kTooShort));
    const float away = Distance(ball, meets), flies = std::max(away / kPassSpeed, 0.3f);
    const float arrives = std::max(Distance(from, meets) / kRuns, flies + 0.2f);
    Man(hero).RunTo(meets, 0, arrives);
    clip.Carry(carrier, arrives - flies);
    clip.Pass(hero, arrives, {away > kLong ? 0.7f : 0.06f, 0, away <= kLong});
    clip.MakeRoom(arrives - flies, arrives, {carrier, hero});
    clip.Happens(PitchBeat::Interception, arrives, clip.End());
    KeepInView(clip.End());
    carrier = -1;
    KeepBall(arrives);
}

// He gives ground, and whoever comes at him loses the ball.
void WithoutBall::LetHimCome() {
    constexpr float kBetween = 4.4f;
    const Point holder = Now(carrier);
    const float comes = std::max(1.1f, Distance(Now(hero), aim.to) / kRuns);
    Man(hero).RunTo(aim.to, 0, comes);
    const float away = std::max(Distance(holder, aim.to), kBetween);
    Man(carrier).RunTowards(Between(aim.to, holder, kBetween / away), 0, comes, 7);
    clip.Carry(carrier, comes);
    clip.Happens(PitchBeat::Tackle, comes, clip.End());
    KeepBall(comes);
}

// All of his line. Returns how far.
float WithoutBall::StepUp(float seconds) {
    constexpr float kStep = 4;
    constexpr float kHalfway = Pitch::kCentreSpot.x - 1;  // beyond it nobody is offside
    const float line = std::min(Now(hero).x + kStep, kHalfway);
    for (PitchClip::Runner& man : clip.runners) {
        const Point here = man.At(0);
        if (man.own && !man.keeper && here.x < line + kStep)
            man.RunTowards({std::max(here.x, line), here.y}, 0, seconds, 7);
    }
    return line;
}

// The line steps up, and whom they look for stands behind it.
void WithoutBall::Trap() {
    constexpr float kPlays = 0.7f;
    const float line = StepUp(kPlays);
    int mate = -1;
    for (size_t i = 0; i < clip.runners.size(); ++i) {
        const PitchClip::Runner& man = clip.runners[i];
        const Point here = man.At(0);
        const bool nearer = mate < 0 || here.x < Man(mate).At(0).x;
        if (!man.own && !man.keeper && static_cast<int>(i) != carrier && nearer)
            mate = static_cast<int>(i);
    }
    if (mate < 0) return CutOut();
    const Point waits = Now(mate);
    Man(mate).RunTowards({std::min(waits.x, line - 2), waits.y}, 0, kPlays, 8);
    carrier >= 0 ? clip.Carry(carrier, kPlays) : clip.Lie(kPlays);
    const float flies = Distance(clip.End(), Now(mate)) / kPassSpeed;
    clip.Pass(mate, kPlays + std::clamp(flies, 0.4f, 1.6f), {0.5f, 0, false});
    const float at = clip.Until();
    clip.Happens(PitchBeat::Offside, at, {line, Now(mate).y});
    End(at, 1);
    clip.Carry(mate, clip.length);
}

void WithoutBall::KeepBall(float contact) {
    const Point here = Man(hero).At(contact);
    // Past the man who had it.
    const float aside = !IsTheirs()                           ? (34 - here.y) * 0.15f
                        : here.y < Man(carrier).At(contact).y ? -3.8f
                                                              : 3.8f;
    Man(hero).RunTowards({here.x + 4, here.y + aside}, contact + 0.05f, contact + 0.9f, 7);
    clip.Pass(hero, contact + 0.25f, {0.05f, 0, true});
    End(contact, 0.9f);
    clip.Carry(hero, clip.length);
}

// ---- They get past him ----

void WithoutBall::LoseBall() {
    if (answer.result.ball == BallTold::Touched) return DropBall();
    ComeTooLate();
    const int first = IsTheirs() ? carrier : RivalAt(clip.ballStart);
    constexpr float kNear = 12;
    const float away = first < 0 ? 0 : Distance(clip.ballStart, Now(first));
    if (!IsTheirs() && first >= 0 && away < kNear && !scene.IsDeadBall()) {
        FallToThem();
    } else if (!IsTheirs() && first >= 0) {
        clip.Pass(first, std::clamp(away / kPassSpeed, 0.4f, 1.6f), {0.4f, 0, false});
        clip.view.reset();
    }
    if (answer.result.ball != BallTold::Passed) return GoOn(first);
    // Under the man who has thrown himself before it.
    if (!Does(HeroMove::Block)) return GoOn(PassOn(first));
    if (first < 0 || answer.result.theirShot) return GoOn(first);
    clip.Carry(first, clip.Until() + 0.25f);
    Shoot(first, ChanceEnd::Save, 0.3f);
}

// He goes where he wanted to, as far as he gets.
void WithoutBall::ComeTooLate() {
    if (Does(HeroMove::StepUp)) return void(StepUp(0.9f));
    const Point ball = clip.ballStart, from = Now(hero);
    const bool runsAfterHim = Waits() && from.x > ball.x;
    const float away = std::max(Distance(ball, from), kTooShort);
    Man(hero).RunTowards(Waits() ? aim.to : Between(ball, from, kTooShort / away), 0,
                         runsAfterHim           ? 1.5f
                         : scene.ballHeight > 0 ? 1.3f
                                                : 0.7f,
                         6);
}

// He gets at it, and it comes off him to one of theirs.
void WithoutBall::DropBall() {
    const float contact = GetToBall();
    const int rival = RivalAt(clip.End());
    if (rival < 0) return KeepBall(contact);
    const float drops = std::clamp(Distance(clip.End(), Now(rival)) / 14, 0.35f, 0.9f);
    clip.Pass(rival, contact + drops, {0.5f, 0, false});
    GoOn(rival);
}

// Past the hero, to whoever is nearest to where they want to go. Returns who has it then.
int WithoutBall::PassOn(int giver) {
    constexpr float kPlays = 0.35f, kLong = 18, kRunsOn = 5;
    int mate = -1;
    for (size_t i = 0; i < clip.runners.size(); ++i) {
        const int man = static_cast<int>(i);
        if (clip.runners[i].own || clip.runners[i].keeper || man == giver) continue;
        if (mate < 0 || Distance(Now(man), Danger()) < Distance(Now(mate), Danger())) mate = man;
    }
    if (mate < 0 || giver < 0) return giver;
    clip.Carry(giver, clip.Until() + kPlays);
    const float from = clip.Until(), away = Distance(clip.End(), Now(mate));
    const float until = from + std::clamp(away / kPassSpeed, 0.4f, 1.6f);
    const Point here = Now(mate);
    Man(mate).RunTowards({std::max(here.x - kRunsOn, 6.0f), here.y}, from, until, 6);
    clip.Pass(mate, until, {away > kLong ? 0.75f : 0.06f, 0, away <= kLong});
    clip.MakeRoom(from, until, {giver, mate});
    KeepInView(Now(mate));
    return mate;
}

// Towards the hero's goal, to shoot when the match says so.
void WithoutBall::GoOn(int rival) {
    constexpr float kShoots = 22, kInHisWay = 12;
    const std::optional<ChanceEnd> shot = answer.result.theirShot;
    if (rival < 0) {
        clip.Fly(Danger(), clip.Until() + 0.9f, {0.1f, 0, true});
        return End(clip.Until(), 0.3f);
    }
    const float from = clip.Until();
    const Point here = Now(rival), mine = Now(hero);
    if (shot && here.x < kShoots) {
        clip.Carry(rival, from + 0.25f);
        return Shoot(rival, *shot, 0.3f);
    }
    // On the side of the hero that is free.
    const float past = mine.y + (here.y < mine.y ? -4.2f : 4.2f);
    const float ahead = Distance(here, mine) < kInHisWay ? std::clamp(past, 6.0f, 62.0f) : here.y;
    const float until = from + 1.1f;
    Man(rival).RunTowards({std::min(std::max(here.x - 9, 6.0f), here.x), ahead}, from, until, 8);
    clip.Carry(rival, until);
    clip.MakeRoom(from, until, {rival, hero});
    if (shot) return Shoot(rival, *shot, 0.3f);
    constexpr float kBeforeGoal = 20;
    if (Distance(Now(rival), {0, Pitch::kMiddle}) < kBeforeGoal) return TakenByKeeper(rival);
    End(until - 0.2f, 0.5f);
    clip.Carry(rival, clip.length);
    if (Distance(Now(rival), scene.view.centre) > 20) clip.view.reset();
}

// Some scenes do without him.
int WithoutBall::OwnKeeper() {
    const auto& men = clip.runners;
    const auto found = std::find_if(
        men.begin(), men.end(), [](const PitchClip::Runner& man) { return man.own && man.keeper; });
    if (found != men.end()) return static_cast<int>(found - men.begin());
    clip.runners.push_back({true, true, false, {{0, {3, 34}}}});
    return static_cast<int>(clip.runners.size()) - 1;
}

// Past the hero, where nobody is told to shoot: his keeper is there first.
void WithoutBall::TakenByKeeper(int rival) {
    constexpr float kSteps = 4, kRolls = 14, kComesOut = 0.4f;
    const int keeper = OwnKeeper();
    const float from = clip.Until(), loses = from + 0.6f;
    const Point here = Now(rival), gate = Now(keeper);
    const Point on =
        Between(here, gate, std::min(kSteps / std::max(Distance(here, gate), 1.0f), 0.5f));
    Man(rival).RunTo(on, from, loses);
    clip.Carry(rival, loses);
    const Point meets = Between(gate, on, kComesOut);
    const float until = loses + std::max(Distance(clip.End(), meets) / kRolls, 0.35f);
    Man(keeper).RunTo(meets, from, until);
    clip.Pass(keeper, until, {0.05f, 0, true});
    clip.MakeRoom(loses, until, {rival, keeper, hero});
    End(until, 0.7f);
    clip.Carry(keeper, clip.length);
}

// At his goal. Shots are written for the other one.
void WithoutBall::Shoot(int rival, ChanceEnd end, float height, int blocker) {
    PitchShot shot;
    shot.shooter = rival;
    shot.keeper = OwnKeeper();
    shot.end = end;
    shot.blocker = blocker;
    shot.flight = {height, 0, false};
    shot.caught = end == ChanceEnd::Save && (answer.result.held || !answer.result.theirShot);
    clip.Mirror();
    shot.aim = AwayFromKeeper(clip, shot.keeper, 2.7f);
    WriteShot(clip, shot);
    clip.Mirror();
}

// Their keeper gets rid of it before anybody is with him.
void WithoutBall::KeeperPlaysOut(bool toUs) {
    constexpr float kPlays = 0.65f;
    const Point ball = clip.ballStart, from = Now(hero);
    const bool runsAtHim = !toUs || Does(HeroMove::Press);
    if (runsAtHim)
        Man(hero).RunTowards(
            Between(ball, from, kTooShort / std::max(Distance(ball, from), kTooShort)), 0,
            kPlays + 0.2f, 7);
    if (!runsAtHim && Waits()) Man(hero).RunTowards(aim.to, 0, kPlays + 0.4f, kRuns);
    clip.Carry(carrier, kPlays);
    int receiver = toUs ? hero : RivalAt(ball);
    if (toUs && runsAtHim) receiver = MateAt(from);
    if (receiver < 0) receiver = hero;
    const float away = Distance(clip.End(), Now(receiver));
    const float arrives = kPlays + std::clamp(away / kPassSpeed, 0.4f, 1.6f);
    clip.Pass(receiver, arrives, {0.4f, 0, false});
    clip.MakeRoom(kPlays, arrives, {carrier, receiver});
    if (toUs) clip.Happens(PitchBeat::Interception, arrives, clip.End());
    KeepInView(clip.End());
    End(arrives, 0.8f);
    clip.Carry(receiver, clip.length);
}

PitchClip WriteWithoutBall(const PitchScene& scene, const PitchClip& arrival,
                           const HeroAnswer& answer) {
    return WithoutBall(scene, arrival, answer).Write();
}
