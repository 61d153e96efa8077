#include "UI/Pitch/MomentPlay.h"

#include <algorithm>
#include <cmath>

#include "Platform/Lists.h"
#include "UI/Pitch/PitchShot.h"

using Pitch::Between;
using Pitch::Distance;

namespace {

constexpr float kArrival = 0.7f, kLongest = 1.9f;  // seconds
constexpr float kFarPass = 36;                     // metres a second
constexpr float kPassSpeed = 22, kJog = 5;

bool HasAtFeet(const PitchScene::Actor& actor, Point ball) {
    return Distance(actor.place, ball) < 3.2f;
}

// The hero where he has it; else whoever of the side that has the ball is nearest to it.
int CarrierIn(const PitchScene& scene) {
    if (scene.IsDeadBall() || scene.ballHeight > 0) return -1;
    int nearest = -1;
    for (size_t i = 0; i < scene.actors.size(); ++i) {
        const PitchScene::Actor& actor = scene.actors[i];
        if (actor.own != scene.ownBall || !HasAtFeet(actor, scene.ball)) continue;
        const bool nearer =
            nearest < 0 ||
            Distance(actor.place, scene.ball) <
                Distance(scene.actors[static_cast<size_t>(nearest)].place, scene.ball);
        if (actor.hero || nearer) nearest = static_cast<int>(i);
        if (actor.hero) break;
    }
    return nearest;
}

// Where somebody gets at the ball without running into the man who has it.
Point BesideBall(Point ball, Point holder, Point from) {
    constexpr float kReach = 1.8f, kApart = 2.6f;
    const float away = std::max(Distance(ball, from), 0.1f);
    const Point straight = Between(ball, from, std::min(kReach / away, 1.0f));
    if (Distance(straight, holder) >= kApart) return straight;
    const float ahead = std::max(Distance(ball, holder), 0.1f);
    const Point way{(ball.x - holder.x) / ahead, (ball.y - holder.y) / ahead};
    const float side =
        (from.y - holder.y) * way.x - (from.x - holder.x) * way.y < 0 ? -kReach : kReach;
    return {std::clamp(ball.x - way.y * side + 0.4f * way.x, 0.0f, Pitch::kLength),
            std::clamp(ball.y + way.x * side + 0.4f * way.y, 0.0f, Pitch::kWidth)};
}

// Plays what the hero's answer has led to.
class OutcomeWriter {
public:
    OutcomeWriter(const PitchScene& scene, const PitchClip& arrival, const HeroAnswer& answer)
        : scene(scene),
          answer(answer),
          action(answer.result.moment),
          aim(answer.aim.value_or(OptionAim{})) {
        for (const PitchClip::Runner& man : arrival.runners)
            clip.runners.push_back({man.own, man.keeper, man.hero, {{0, man.At(arrival.length)}}});
        clip.goesOn = true;
        const PitchClip::Ball ball = arrival.BallAt(arrival.length);
        clip.ballStart = ball.place;
        carrier = ball.carrier;
        hero = clip.Hero();
        for (size_t i = 0; i < clip.runners.size(); ++i)
            if (clip.runners[i].keeper && !clip.runners[i].own) keeper = static_cast<int>(i);
        clip.view = scene.view;
    }

    PitchClip Write() {
        Play();
        if (scene.archetype == PitchArchetype::CornerKick ||
            scene.archetype == PitchArchetype::FreeKickWide)
            clip.view.reset();  // follow the ball into the box
        clip.Finish();
        return std::move(clip);
    }

private:
    PitchClip::Runner& Man(int i) { return clip.runners[static_cast<size_t>(i)]; }
    Point Now(int i) const { return clip.runners[static_cast<size_t>(i)].At(clip.Until()); }

    void Play() {
        const MomentResult& result = answer.result;
        if (scene.archetype == PitchArchetype::PenaltyKick) return Penalty();
        if (!answer.aim) return LoseBall();
        const bool defends =
            scene.IsDefensive() || (action && action->category == MomentCategory::Defense);
        if (action && action->id == "sp_counter_guard" && !scene.IsDefensive())
            return GuardBreak(result.success);
        if (defends && !result.goal && !MateShot()) {
            if (carrier >= 0 && Man(carrier).keeper) return KeeperPlaysOut(result.success);
            return result.success ? WinBall() : Fail();
        }
        if (aim.kind == OptionAim::Run && !result.success && !result.penaltyWon &&
            carrier != hero && result.failKind != MomentFailKind::DefenderTackle)
            return NeverComes();
        if (action && action->id == "screen_keeper") return ScreenKeeper();
        BringBall();
        if (result.penaltyWon) return BroughtDown();
        if (result.goal) return Shoot(ChanceEnd::Goal);
        if (const std::optional<ChanceEnd> shot = MateShot())
            return scene.IsDefensive() && scene.IsDeadBall() ? Counter(*shot) : FreeMate(*shot);
        if (result.success) return aim.kind == OptionAim::Pass ? Pass() : Carry();
        if (result.failKind == MomentFailKind::Offside) return Offside();
        if (result.failKind == MomentFailKind::DefenderTackle) return Tackled();
        if (action && action->isGoalAttempt) return Shoot(MissedShot());
        if (aim.kind == OptionAim::Pass) return Intercepted();
        Tackled();
    }

    // He waited for a ball that one of theirs reaches first.
    void NeverComes() {
        const int rival = RivalAt(Now(hero));
        if (rival < 0) return Tackled();
        const float away = Distance(clip.ballStart, Now(rival));
        clip.Pass(rival, std::clamp(away / kPassSpeed, 0.5f, 1.6f), {0.9f, 0, false});
        const Point place = clip.End();
        clip.Happens(PitchBeat::Clearance, clip.Until(), place);
        ClearAway(clip.Until(), place, -1);
    }

    // He stands in the keeper's way while the ball comes to another.
    void ScreenKeeper() {
        const int mate = MateAt({96, 34});
        if (mate < 0) return Carry();
        const Point gate = Now(Keeper());
        const float away = Distance(clip.ballStart, Now(mate));
        const float arrives = std::clamp(away / kPassSpeed, 0.6f, 2.2f);
        Man(hero).RunTowards({gate.x - 3.6f, gate.y}, 0, arrives, 7);
        clip.Pass(mate, arrives, {1.1f, 0, false});
        if (const std::optional<ChanceEnd> shot = MateShot()) return ShootFrom(mate, *shot);
        clip.Carry(mate, arrives + 0.8f);
        End(arrives, 0.8f);
    }

    // The delivery flies first, the taker runs up first.
    void BringBall() {
        if (carrier == hero) return clip.Carry(hero, 0.12f);
        const float away = Distance(clip.ballStart, Now(hero));
        if (away < 4) {  // he stands over it
            const Point place = clip.ballStart, from = Now(hero);
            Man(hero).RunTo(Between(from, place, 1 - 1.9f / std::max(away, 2.0f)), 0, 0.45f);
            return clip.Lie(0.45f);
        }
        const float height = scene.IsDeadBall() ? 1.1f : scene.ballHeight;
        clip.Pass(hero, std::clamp(away / kPassSpeed, 0.3f, 2.2f), {height, 0, height < 0.2f});
    }

    // How the shot ended that the hero's pass led to; none where nobody shot.
    std::optional<ChanceEnd> MateShot() const {
        return answer.result.assist ? ChanceEnd::Goal : answer.result.mateShot;
    }

    ChanceEnd MissedShot() const {
        const MomentResult& result = answer.result;
        switch (result.failKind) {
            case MomentFailKind::KeeperSave:
                return scene.keeperBeaten ? ChanceEnd::Miss : ChanceEnd::Save;
            case MomentFailKind::DefenderBlock:
                return ChanceEnd::Block;
            case MomentFailKind::GoalLineClearance:
                return ChanceEnd::OffTheLine;
            case MomentFailKind::Woodwork:
                return result.hitBar ? ChanceEnd::Bar : ChanceEnd::Post;
            case MomentFailKind::None:
                return result.blocked                              ? ChanceEnd::Block
                       : result.keeperSaved && !scene.keeperBeaten ? ChanceEnd::Save
                                                                   : ChanceEnd::Miss;
            default:
                return ChanceEnd::Miss;
        }
    }

    int Keeper() {
        if (keeper >= 0) return keeper;
        clip.runners.push_back({false, true, false, {{0, {102, 34}}}});
        return keeper = static_cast<int>(clip.runners.size()) - 1;
    }

    void Shoot(ChanceEnd end) {
        // From far away he runs at the goal first, alone with the keeper up to him.
        const Point here = Now(hero);
        const bool alone = scene.archetype == PitchArchetype::OneOnOne && !scene.keeperBeaten;
        const float shoots = alone ? std::min(Now(Keeper()).x - 7, 91.0f) : 82;
        if (aim.kind == OptionAim::Dribble)
            RunWithBall(aim.to);
        else if (here.x < shoots - (alone ? 2 : 6))
            RunWithBall({shoots, 34 + (here.y - 34) * 0.6f});
        ShootFrom(hero, end);
    }

    void ShootFrom(int shooter, ChanceEnd end) {
        PitchShot shot;
        shot.shooter = shooter;
        shot.keeper = Keeper();
        shot.end = end;
        shot.keeperBeaten = scene.keeperBeaten || Now(shot.keeper).x < clip.End().x - 1;
        const bool chosen = shooter == hero && aim.kind == OptionAim::Shot;
        shot.aim = chosen && end != ChanceEnd::Goal ? std::clamp(aim.to.y, 31.0f, 37.0f)
                                                    : AwayFromKeeper(clip, shot.keeper, 2.7f);
        const std::string_view id = action ? std::string_view(action->id) : std::string_view();
        const float height = id == "sp_fk_over_wall"                       ? 1.15f
                             : id.find("header") != std::string_view::npos ? 0.62f
                                                                           : 0.3f;
        shot.flight = {height, chosen ? aim.curve * 0.6f : 0, false};
        shot.caught = end == ChanceEnd::Save && std::abs(shot.aim - Now(shot.keeper).y) < 1.6f;
        WriteShot(clip, shot);
    }

    void RunWithBall(Point to) {
        constexpr float kFarthest = 17;
        const float from = clip.Until(), far = Distance(Now(hero), to);
        if (far > kFarthest) to = Between(Now(hero), to, kFarthest / far);
        const float seconds = std::max(std::min(far, kFarthest) / 7.5f, 0.4f);
        Man(hero).RunTo(to, from, from + seconds);
        clip.Carry(hero, from + seconds);
        Chase(hero, from, from + seconds);
        clip.MakeRoom(from, from + seconds, {hero});
    }

    // The nearest rivals go after him, his side moves up with him.
    void Chase(int man, float from, float until) {
        for (size_t i = 0; i < clip.runners.size(); ++i) {
            PitchClip::Runner& other = clip.runners[i];
            if (static_cast<int>(i) == man || other.keeper) continue;
            const Point here = other.At(from),
                        goal = clip.runners[static_cast<size_t>(man)].At(until);
            const bool near = Distance(here, goal) < 14;
            if (other.own == Man(man).own)
                other.RunTowards(
                    {std::clamp(here.x + (other.own ? 5.0f : -5.0f), 2.0f, 103.0f), here.y}, from,
                    until, kJog);
            else if (near && Distance(here, goal) > 5)
                other.RunTowards(Between(goal, here, 4.2f / Distance(here, goal)), from, until,
                                 kJog + 1);
        }
    }

    int MateAt(Point place) const {
        int nearest = -1;
        for (size_t i = 0; i < clip.runners.size(); ++i) {
            const PitchClip::Runner& man = clip.runners[i];
            if (!man.own || man.hero || man.keeper) continue;
            if (nearest < 0 ||
                Distance(man.At(0), place) <
                    Distance(clip.runners[static_cast<size_t>(nearest)].At(0), place))
                nearest = static_cast<int>(i);
        }
        return nearest;
    }
    int RivalAt(Point place, float farthest = 99) const {
        int nearest = -1;
        for (size_t i = 0; i < clip.runners.size(); ++i) {
            const PitchClip::Runner& man = clip.runners[i];
            const float away = Distance(man.At(clip.Until()), place);
            if (man.own || man.keeper || away >= farthest) continue;
            farthest = away;
            nearest = static_cast<int>(i);
        }
        return nearest;
    }

    // To a team-mate who comes a step towards the goal.
    int PlayTo(Point place) {
        const int mate = MateAt(place);
        if (mate < 0) return -1;
        const float from = clip.Until(), away = Distance(clip.End(), Man(mate).At(from));
        const float seconds = std::clamp(away / kPassSpeed, 0.4f, 1.7f);
        const Point here = Man(mate).At(from);
        Man(mate).RunTowards({std::min(here.x + 3, 101.0f), here.y}, from, from + seconds, kJog);
        const float height = away > 22 ? 0.75f : away > 14 && aim.curve != 0 ? 0.5f : 0.06f;
        clip.Pass(mate, from + seconds, {height, 0.5f * aim.curve, height < 0.2f});
        clip.MakeRoom(from, from + seconds, {hero, mate});
        return mate;
    }

    void End(float at, float afterwards) {
        clip.seenAt = at;
        clip.length = at + afterwards;
        clip.actionAt = std::min(0.1f, at);
    }

    void FreeMate(ChanceEnd end) {
        if (aim.kind != OptionAim::Pass) RunWithBall(aim.to);
        const int mate = PlayTo(aim.kind == OptionAim::Pass ? aim.to : Point{97, 34});
        if (mate < 0) return ShootFrom(hero, end);
        // From deep he has to go all the way.
        if (Now(mate).x < 80) {
            const float from = clip.Until();
            constexpr float kFarthest = 18;
            const Point here = Now(mate), spot{84, 34 + (here.y - 34) * 0.5f};
            const Point to = Between(here, spot, std::min(1.0f, kFarthest / Distance(here, spot)));
            const float seconds = Distance(here, to) / 8;
            Man(mate).RunTo(to, from, from + seconds);
            clip.Carry(mate, from + seconds);
            Chase(mate, from, from + seconds);
            clip.view.reset();
        } else {
            clip.Carry(mate, clip.Until() + 0.12f);
        }
        ShootFrom(mate, end);
    }

    // Out of his own box to the foremost, who set off when the corner was taken.
    void Counter(ChanceEnd end) {
        const int mate = MateAt({Pitch::kLength, 34});
        if (mate < 0) return ShootFrom(hero, end);
        constexpr float kShoots = 80;
        const Point start = Man(mate).At(0);
        const float there = std::max((kShoots - start.x) / kSprint, clip.Until() + 1);
        Man(mate).RunTo({kShoots, 34 + (start.y - 34) * 0.4f}, 0, there);
        clip.Carry(hero, clip.Until() + 0.15f);
        clip.Pass(mate, std::min(clip.Until() + 2, there - 0.4f), {1.7f, 0, false});
        clip.Carry(mate, there);
        clip.view.reset();
        ShootFrom(mate, end);
    }

    void Pass() {
        const float given = clip.Until();
        const int mate = PlayTo(aim.to);
        if (mate < 0) return Carry();
        if (action && (action->id == "one_two" || action->id == "wide_one_two_run"))
            return GetBack(mate, given);
        KeepInView(Now(mate));
        const float from = clip.Until();
        const Point here = Now(mate);
        Man(mate).RunTowards({std::min(here.x + 4, 101.0f), here.y}, from, from + 0.8f, kJog);
        clip.Carry(mate, from + 0.8f);
        End(from, 0.8f);
    }

    // He runs as soon as he has given it, and it comes into his way.
    void GetBack(int mate, float given) {
        const Point here = Man(hero).At(given);
        const Point spot{std::min(here.x + 10, 99.0f), here.y + (34 - here.y) * 0.25f};
        const float from = clip.Until() + 0.12f;
        clip.Carry(mate, from);
        const float flies = Distance(clip.End(), spot) / kPassSpeed;
        const float arrives =
            std::max(from + std::max(flies, 0.35f), given + Distance(here, spot) / 8);
        Man(hero).RunTo(spot, given, arrives);
        clip.Pass(hero, arrives, {0.06f, 0, true});
        clip.MakeRoom(from, arrives, {hero, mate});
        KeepInView(spot);
        End(arrives, 0.7f);
        clip.Carry(hero, clip.length);
    }

    void Carry() {
        const bool stays = aim.kind == OptionAim::Shot || Distance(aim.to, Now(hero)) < 1;
        RunWithBall(stays ? Point{Now(hero).x + 4, Now(hero).y} : aim.to);
        KeepInView(Now(hero));
        const float from = clip.Until();
        clip.Carry(hero, from + 0.35f);
        End(from, 0.35f);
    }

    // They take it off him where he stands, or on his way.
    void Tackled() {
        const int rival = RivalAt(Now(hero));
        if (rival < 0) return Carry();
        const float from = clip.Until();
        const float far = Distance(Now(rival), BesideBall(clip.End(), Now(hero), Now(rival)));
        const float until = from + std::clamp(far / 7.5f, 0.4f, 1.7f);
        const Point way =
            aim.kind == OptionAim::Dribble
                ? aim.to
                : Point{std::min(Now(hero).x + 3, std::max(103.0f, Now(hero).x)), Now(hero).y};
        Man(hero).RunTowards(way, from, until, 3.5f);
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
    void BroughtDown() {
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
        clip.Fly({std::min(spot.x + 6, 103.0f), spot.y < 34 ? spot.y - 3 : spot.y + 3},
                 until + 1.1f, {0.05f, 0, true});
        clip.slowFrom = until - 0.25f;
        clip.slowTo = until + 0.3f;
        clip.view = {{93, 34}, 1.9f};
        End(until, kLies);
        clip.Lie(clip.length);
    }

    void LoseBall() {
        if (scene.IsDefensive()) return Fail();
        BringBall();
        Tackled();
    }

    void Intercepted() {
        const Point from = clip.End(), to = aim.to;
        // Whoever can cut it out first.
        const bool claimed = answer.result.failKind == MomentFailKind::KeeperSave;
        int rival = claimed ? Keeper() : RivalAt(Between(from, to, 0.5f), 12);
        if (rival < 0) rival = RivalAt(to);
        if (rival < 0) return Tackled();
        const float length = std::max(Distance(from, to), 1.0f);
        const Point here = Now(rival), way{(to.x - from.x) / length, (to.y - from.y) / length};
        const float along = std::clamp((here.x - from.x) * way.x + (here.y - from.y) * way.y,
                                       0.3f * length, 0.85f * length);
        const Point meets = Between(from, to, along / length);
        const float start = clip.Until();
        const float until =
            start + std::max({along / kPassSpeed, Distance(here, meets) / kSprint, 0.35f});
        Man(rival).RunTo({meets.x + 1.2f, meets.y}, start, until);
        clip.Pass(rival, until, {0.08f, 0, true});
        clip.Happens(PitchBeat::Interception, until, meets);
        Man(rival).RunTowards({meets.x - 6, meets.y}, until, until + 1, 6);
        KeepInView(meets);
        End(until, 1);
        clip.Carry(rival, clip.length);
    }

    void Offside() {
        const int mate = aim.kind == OptionAim::Pass ? PlayTo(aim.to) : -1;
        if (mate < 0) RunWithBall({std::min(Now(hero).x + 5, 101.0f), Now(hero).y});
        const int taker = mate < 0 ? hero : mate;
        float line = 0;
        for (const PitchClip::Runner& man : clip.runners)
            if (!man.own && !man.keeper) line = std::max(line, man.At(clip.Until()).x);
        const float at = clip.Until();
        clip.Happens(PitchBeat::Offside, at, {line, Now(taker).y});
        clip.Carry(taker, at + 1);
        End(at, 1);
    }

    // ---- Without the ball ----

    Point Danger() const { return scene.threat.value_or(Point{6, 34}); }

    // He is late: it goes on towards his goal.
    void Fail() {
        const Point ball = clip.ballStart;
        constexpr float kTooShort = 3.4f;
        const float away = std::max(Distance(ball, Now(hero)), kTooShort);
        Man(hero).RunTowards(Between(ball, Now(hero), kTooShort / away), 0, 0.7f, 6);
        const int rival = carrier >= 0 ? carrier : RivalAt(scene.IsDeadBall() ? Danger() : ball);
        if (rival < 0) {
            clip.Fly(Danger(), 0.9f, {0.1f, 0, true});
            return End(0.9f, 0.3f);
        }
        if (carrier < 0) {
            const float seconds = std::clamp(Distance(ball, Now(rival)) / kPassSpeed, 0.4f, 1.6f);
            clip.Pass(rival, seconds, {scene.IsDeadBall() ? 1.1f : 0.4f, 0, false});
            clip.view.reset();
        }
        const float from = clip.Until();
        const Point here = Now(rival), mine = Now(hero);
        // Past the hero, on the side that is free.
        const float aside = here.y < mine.y ? -4.2f : 4.2f;
        const float until = from + 1.1f;
        Man(rival).RunTowards({std::max(here.x - 9, 6.0f), std::clamp(mine.y + aside, 6.0f, 62.0f)},
                              from, until, 8);
        clip.Carry(rival, until);
        clip.MakeRoom(from, until, {rival, hero});
        End(until - 0.2f, 0.5f);
        clip.Carry(rival, clip.length);
        if (Distance(Now(rival), scene.view.centre) > 20) clip.view.reset();
    }

    // Their keeper gets rid of it before anybody is with him.
    void KeeperPlaysOut(bool toUs) {
        constexpr float kPlays = 0.65f, kTooShort = 3.4f;
        const Point ball = clip.ballStart, from = Now(hero);
        const bool runsAtHim =
            !toUs || (action && (action->id == "press_keeper" || action->id == "press_trigger"));
        if (runsAtHim)
            Man(hero).RunTowards(
                Between(ball, from, kTooShort / std::max(Distance(ball, from), kTooShort)), 0,
                kPlays + 0.2f, 7);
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

    // He is where the pass was to go.
    void CutOut() {
        const float flies = std::max(Distance(clip.ballStart, aim.to) / kPassSpeed, 0.3f);
        const float arrives = std::max(Distance(Now(hero), aim.to) / 7.5f, flies + 0.2f);
        Man(hero).RunTo(aim.to, 0, arrives);
        clip.Carry(carrier, arrives - flies);
        clip.Pass(hero, arrives, {0.06f, 0, true});
        clip.MakeRoom(arrives - flies, arrives, {carrier, hero});
        clip.Happens(PitchBeat::Interception, arrives, clip.End());
        KeepInView(clip.End());
        carrier = -1;
        KeepBall(arrives);
    }

    // The line steps up, and whom they look for stands behind it.
    void Trap() {
        constexpr float kStep = 4, kPlays = 0.7f;
        const float line = Now(hero).x + kStep;
        int mate = -1;
        for (size_t i = 0; i < clip.runners.size(); ++i) {
            PitchClip::Runner& man = clip.runners[i];
            const Point here = man.At(0);
            if (man.own && !man.keeper && here.x < line + kStep)
                man.RunTowards({std::max(here.x, line), here.y}, 0, kPlays, 7);
            const bool nearer = mate < 0 || here.x < Man(mate).At(0).x;
            if (!man.own && !man.keeper && static_cast<int>(i) != carrier && nearer)
                mate = static_cast<int>(i);
        }
        if (mate < 0) return CutOut();
        carrier >= 0 ? clip.Carry(carrier, kPlays) : clip.Lie(kPlays);
        const float flies = Distance(clip.End(), Now(mate)) / kPassSpeed;
        clip.Pass(mate, kPlays + std::clamp(flies, 0.4f, 1.6f), {0.5f, 0, false});
        const float at = clip.Until();
        clip.Happens(PitchBeat::Offside, at, {line, Now(mate).y});
        End(at, 1);
        clip.Carry(mate, clip.length);
    }

    // Everybody else is in their box: what they head out of it comes to him, or to one of theirs.
    void GuardBreak(bool won) {
        const int header = RivalAt({97, 34});
        if (header < 0) return Fail();
        const float met =
            std::clamp(Distance(clip.ballStart, Now(header)) / kPassSpeed, 0.5f, 1.7f);
        clip.Pass(header, met, {1.1f, 0, false});
        const Point out = clip.End();
        const int breaks = won ? hero : RivalAt({70, 34});
        const float arrives =
            std::max(met + Distance(out, aim.to) / kPassSpeed, Distance(Now(hero), aim.to) / 7);
        Man(hero).RunTo(aim.to, 0, arrives);
        if (!won) Man(breaks).RunTowards({aim.to.x + 6, aim.to.y + 6}, met, arrives, 8);
        clip.Pass(breaks, arrives, {0.9f, 0, false});
        clip.view.reset();
        if (won) {
            clip.Happens(PitchBeat::Interception, arrives, clip.End());
            return KeepBall(arrives);
        }
        const Point here = Now(breaks);
        Man(breaks).RunTowards({here.x - 9, here.y}, arrives, arrives + 1.1f, 8);
        End(arrives + 0.8f, 0.4f);
        clip.Carry(breaks, clip.length);
    }

    // First he gets there; only then does it leave.
    void WinBall() {
        const std::string_view id = action ? std::string_view(action->id) : std::string_view();
        if (id == "offside_trap") return Trap();
        if (aim.kind == OptionAim::Run && carrier >= 0 && !IsTackle()) return CutOut();
        const bool far = carrier < 0 && Distance(clip.ballStart, Now(hero)) > 3.4f;
        const bool clears = scene.archetype == PitchArchetype::GoalLineBlock ||
                            scene.archetype == PitchArchetype::BoxClearance ||
                            (scene.IsDeadBall() && !answer.leadsToNext);
        float contact;
        if (far) {  // a ball in the air comes to him
            const bool goesThere =
                scene.IsDeadBall() && (aim.kind == OptionAim::Run || aim.kind == OptionAim::Tackle);
            const Point meets = goesThere ? aim.to : Now(hero);
            contact = std::clamp(Distance(clip.ballStart, meets) / kPassSpeed, 0.4f, 1.6f);
            contact = std::max(contact, Distance(Now(hero), meets) / 7.5f);
            if (goesThere) Man(hero).RunTo(meets, 0, contact);
            clip.Pass(hero, contact, {scene.IsDeadBall() ? 1.1f : 0.6f, 0, false});
        } else {
            const Point ball = clip.ballStart;
            const float away = Distance(ball, Now(hero));
            contact = std::clamp((away - 1.7f) / 7.5f, 0.4f, 1.4f);
            if (carrier >= 0) {
                Man(carrier).RunTowards(Danger(), 0, contact, 2.5f);
                clip.Carry(carrier, contact);
            } else {
                clip.Lie(contact);
            }
            const Point meets = clip.End();
            const Point holder = carrier >= 0 ? Now(carrier) : Point{-99, 0};
            Man(hero).RunTo(BesideBall(meets, holder, Man(hero).At(0)), 0, contact);
        }
        const Point place = clip.End();
        if (scene.archetype == PitchArchetype::GoalLineBlock)
            clip.Happens(PitchBeat::Block, contact, place);
        else
            clip.Happens(clears                       ? PitchBeat::Clearance
                         : carrier >= 0 && IsTackle() ? PitchBeat::Tackle
                                                      : PitchBeat::Interception,
                         contact, place);
        clears ? ClearAway(contact, place, 1) : KeepBall(contact);
    }

    // `way`: 1 away from the hero's goal, -1 from theirs.
    void ClearAway(float contact, Point place, float way) {
        const float far = std::min(way > 0 ? place.x + 24 : Pitch::kLength - place.x + 24, 46.0f);
        const Point out{way > 0 ? far : Pitch::kLength - far, place.y < 34 ? 9.0f : 59.0f};
        clip.Fly(out, contact + Distance(place, out) / kPassSpeed, {0.88f, 0, false});
        clip.view.reset();
        End(contact, clip.Until() - contact + 0.2f);
        clip.Lie(clip.length);
    }

    // Man against man; others win the ball by being where it comes.
    bool IsTackle() const {
        const std::string_view id = action ? std::string_view(action->id) : std::string_view();
        return Contains(
            std::initializer_list<std::string_view>{
                "tackle", "last_tackle", "slide_tackle_wing", "derby_duel", "deny_line",
                "one_v_one_defend", "win_it_and_go", "chase_back", "track_back", "track_winger_run",
                "press_fullback", "win_back_high"},
            id);
    }

    void KeepBall(float contact) {
        const Point here = Man(hero).At(contact);
        // Past the man who had it.
        const float aside = carrier < 0                           ? (34 - here.y) * 0.15f
                            : here.y < Man(carrier).At(contact).y ? -3.8f
                                                                  : 3.8f;
        Man(hero).RunTowards({here.x + 4, here.y + aside}, contact + 0.05f, contact + 0.9f, 7);
        clip.Pass(hero, contact + 0.25f, {0.05f, 0, true});
        End(contact, 0.9f);
        clip.Carry(hero, clip.length);
    }

    // ---- The rest ----

    void Penalty() {
        const PenOutcome outcome = answer.penalty.value_or(PenOutcome::Goal);
        const ChanceEnd ends[] = {ChanceEnd::Goal, ChanceEnd::Save, ChanceEnd::Miss,
                                  ChanceEnd::Post};
        clip =
            WritePenalty({.own = true, .byHero = true, .end = ends[static_cast<size_t>(outcome)]},
                         aim.to.y < 33   ? 0
                         : aim.to.y > 35 ? 2
                                         : 1);
    }

    // A ball that leaves the picture takes it along.
    void KeepInView(Point place) {
        if (clip.view && Distance(place, clip.view->centre) > 20)
            clip.view = {Between(clip.view->centre, place, 0.55f), clip.view->zoom * 0.78f};
    }

    const PitchScene& scene;
    const HeroAnswer& answer;
    const MomentTypeDef* const action;
    const OptionAim aim;
    PitchClip clip;
    int hero = -1, keeper = -1, carrier = -1;
};

}  // namespace

PitchClip WriteArrival(const PitchScene& scene, Point from, bool isNextStep) {
    PitchClip clip;
    // The ball comes from where it was in play, and the men run in while it flies.
    const float away = scene.IsDeadBall() ? 0 : Distance(from, scene.ball);
    const float arrives = std::clamp(away / kFarPass, kArrival - 0.1f, kLongest);
    const bool waits = scene.IsDeadBall() || isNextStep;
    for (const PitchScene::Actor& actor : scene.actors) {
        Point start = actor.place;
        if (!waits && !actor.keeper) {
            const float inward = actor.place.y < 34 ? 1.0f : -1.0f;
            start = actor.own ? Point{start.x - 3.2f, start.y + 1.2f * inward}
                              : Point{start.x + 2.8f, start.y - inward};
        }
        clip.runners.push_back(
            {actor.own, actor.keeper, actor.hero, {{0, start}, {arrives + 0.1f, actor.place}}});
    }
    clip.view = scene.view;
    clip.seenAt = clip.length = clip.actionAt = arrives + 0.35f;
    clip.ballStart = scene.ball;
    if (scene.IsDeadBall()) {
        clip.Lie(clip.length);
        return clip;
    }
    clip.ballStart = from;
    const int carrier = CarrierIn(scene);
    if (carrier >= 0)
        clip.Pass(carrier, arrives, {away > 26 ? 0.6f : 0.15f, 0, true});
    else
        clip.Fly(scene.ball, arrives, {scene.ballHeight, 0, scene.ballHeight <= 0});
    if (carrier >= 0) clip.Carry(carrier, clip.length);
    clip.BendRoundMen();
    return clip;
}

PitchScene NextScene(const PitchScene& before, const PitchClip& played,
                     const PendingMoment& moment) {
    PitchScene scene = before;
    scene.archetype = ResolveArchetype(moment);
    scene.ownBall = true;
    scene.ballHeight = 0;
    scene.threat.reset();
    scene.actors.clear();
    for (const PitchClip::Runner& man : played.runners)
        scene.actors.push_back({man.At(played.length), man.own, man.hero, man.keeper});
    const Point hero = scene.Hero().place;
    scene.ball = {hero.x + 1.4f, hero.y};
    for (const PitchScene::Actor& actor : scene.actors)
        if (actor.keeper && !actor.own && actor.place.x < hero.x) scene.keeperBeaten = true;
    scene.view.centre = Between(scene.view.centre, hero, 0.5f);
    return scene;
}

PitchClip WriteOutcome(const PitchScene& scene, const PitchClip& arrival,
                       const HeroAnswer& answer) {
    return OutcomeWriter(scene, arrival, answer).Write();
}

PitchClip WritePenalty(const MatchChance& chance, int corner) {
    PitchClip clip;
    clip.ballStart = Pitch::kPenaltySpot;
    clip.view = PitchClip::View{{92, 34}, 2.05f};
    const Point taker{90.6f, 34.4f};
    constexpr float kRunUp = 0.75f;
    clip.runners.push_back(
        {true,
         false,
         chance.byHero,
         {{0, taker}, {0.2f, {taker.x - 0.8f, taker.y}}, {kRunUp, {92.2f, 34.1f}}}});
    clip.runners.push_back({false, true, false, {{0, {103.5f, 34}}}});
    for (const float y : {23.0f, 45.0f})
        clip.runners.push_back({true, false, false, {{0, {86.4f, y}}}});
    for (const float y : {28.4f, 39.6f})
        clip.runners.push_back({false, false, false, {{0, {84.6f, y}}}});
    clip.Lie(kRunUp);
    clip.actionAt = kRunUp - 0.05f;
    PitchShot shot;
    shot.shooter = 0;
    shot.keeper = 1;
    shot.end = chance.end;
    const float corners[] = {31.1f, 34.05f, 36.9f};
    shot.aim = corners[std::clamp(corner, 0, 2)];
    shot.flight.height = chance.end == ChanceEnd::Miss ? 0.9f : 0.3f;
    shot.caught = corner == 1;
    WriteShot(clip, shot);
    clip.Finish();
    if (!chance.own) clip.Mirror();
    return clip;
}
