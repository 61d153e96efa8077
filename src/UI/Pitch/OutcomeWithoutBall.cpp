// They have the ball, or it flies about: the hero wins it, clears it or comes too late.
#include <algorithm>

#include "Platform/Lists.h"
#include "UI/Pitch/OutcomeWriter.h"
#include "UI/Pitch/PitchShot.h"

using Pitch::Between;
using Pitch::Distance;

namespace {

class WithoutBall : public OutcomeWriter {
public:
    using OutcomeWriter::OutcomeWriter;

private:
    void Play() override {
        const bool won = answer.result.success;
        if (answer.result.theirShot && action && action->id == "sp_wall_block") return FreeKick();
        if (!answer.aim) return Fail();
        if (GuardsBreak(scene, action)) return GuardBreak(won);
        if (carrier >= 0 && Man(carrier).keeper) return KeeperPlaysOut(won);
        won ? WinBall() : Fail();
    }

    Point Danger() const { return scene.threat.value_or(Point{6, 34}); }

    // He is late: it goes on towards his goal.
    void Fail() {
        const Point ball = clip.ballStart;
        constexpr float kTooShort = 3.4f;
        const float away = std::max(Distance(ball, Now(hero)), kTooShort);
        const bool goesForIt = aim.kind != OptionAim::Run && aim.kind != OptionAim::Stand;
        const bool runsAfterHim = !goesForIt && Now(hero).x > ball.x;
        Man(hero).RunTowards(goesForIt ? Between(ball, Now(hero), kTooShort / away) : aim.to, 0,
                             runsAfterHim ? 1.5f : 0.7f, 6);
        const bool theirs = carrier >= 0 && carrier != hero;
        const int rival = theirs ? carrier : RivalAt(scene.IsDeadBall() ? Danger() : ball);
        if (rival < 0) {
            clip.Fly(Danger(), 0.9f, {0.1f, 0, true});
            return End(0.9f, 0.3f);
        }
        if (!theirs) {
            const float seconds = std::clamp(Distance(ball, Now(rival)) / kPassSpeed, 0.4f, 1.6f);
            clip.Pass(rival, seconds, {scene.IsDeadBall() ? 1.1f : 0.4f, 0, false});
            clip.view.reset();
        }
        const float from = clip.Until();
        const Point here = Now(rival), mine = Now(hero);
        // Past the hero, on the side that is free.
        const float aside = here.y < mine.y ? -4.2f : 4.2f;
        const std::optional<ChanceEnd> shot = answer.result.theirShot;
        if (shot && here.x < 20) {  // he is near enough
            clip.Carry(rival, from + 0.25f);
            return Shoot(rival, *shot, 0.3f);
        }
        const float until = from + 1.1f;
        Man(rival).RunTowards({std::max(here.x - 9, 6.0f), std::clamp(mine.y + aside, 6.0f, 62.0f)},
                              from, until, 8);
        clip.Carry(rival, until);
        clip.MakeRoom(from, until, {rival, hero});
        if (shot) return Shoot(rival, *shot, 0.3f);
        End(until - 0.2f, 0.5f);
        clip.Carry(rival, clip.length);
        if (Distance(Now(rival), scene.view.centre) > 20) clip.view.reset();
    }

    // Past the wall.
    void FreeKick() {
        constexpr float kRunUp = 0.45f;
        const int taker = RivalAt(clip.ballStart);
        const Point from = Now(taker);
        const float away = std::max(Distance(clip.ballStart, from), 1.5f);
        Man(taker).RunTo(Between(clip.ballStart, from, 1.5f / away), 0, kRunUp);
        clip.Lie(kRunUp);
        Shoot(taker, *answer.result.theirShot, 1.15f);
    }

    // At his goal. Shots are written for the other one.
    void Shoot(int rival, ChanceEnd end, float height) {
        const auto isKeeper = [](const PitchClip::Runner& man) { return man.own && man.keeper; };
        const auto& men = clip.runners;
        if (std::none_of(men.begin(), men.end(), isKeeper))
            clip.runners.push_back({true, true, false, {{0, {3, 34}}}});
        PitchShot shot;
        shot.shooter = rival;
        shot.keeper =
            static_cast<int>(std::find_if(men.begin(), men.end(), isKeeper) - men.begin());
        shot.end = end;
        shot.flight = {height, 0, false};
        clip.Mirror();
        shot.aim = AwayFromKeeper(clip, shot.keeper, 2.7f);
        WriteShot(clip, shot);
        clip.Mirror();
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
        const bool onLine = action && action->id == "goal_line_block";
        clip.Happens(onLine ? PitchBeat::Block : PitchBeat::Interception, arrives, clip.End());
        if (onLine) return ClearAway(arrives, clip.End(), 1);
        KeepInView(clip.End());
        carrier = -1;
        KeepBall(arrives);
    }

    // He gives ground, and whoever comes at him loses the ball.
    void LetHimCome() {
        constexpr float kBetween = 4.4f;
        const Point holder = Now(carrier);
        const float comes = std::max(1.1f, Distance(Now(hero), aim.to) / 7.5f);
        Man(hero).RunTo(aim.to, 0, comes);
        const float away = std::max(Distance(holder, aim.to), kBetween);
        Man(carrier).RunTowards(Between(aim.to, holder, kBetween / away), 0, comes, 7);
        clip.Carry(carrier, comes);
        clip.Happens(PitchBeat::Tackle, comes + 0.2f, clip.End());
        KeepBall(comes);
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

    // What they head out of their box comes to him, or to one of theirs.
    void GuardBreak(bool won) {
        ComeOut();
        const float met = clip.Until();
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
        const bool waits = aim.kind == OptionAim::Run || aim.kind == OptionAim::Stand;
        if (waits && carrier >= 0 && !IsTackle()) return CutOut();
        if (waits && carrier >= 0 && aim.to.x <= Now(hero).x) return LetHimCome();
        const bool far =
            carrier < 0 && !scene.IsLoose() && Distance(clip.ballStart, Now(hero)) > 3.4f;
        const bool clears = scene.archetype == PitchArchetype::GoalLineBlock ||
                            scene.archetype == PitchArchetype::BoxClearance || carrier == hero ||
                            (scene.IsDeadBall() && !answer.leadsToNext);
        float contact;
        if (far) {  // a ball in the air comes to him
            const bool goesThere = id == "goal_line_block" || id == "header_clearance_setpiece" ||
                                   (scene.IsDeadBall() &&
                                    (aim.kind == OptionAim::Run || aim.kind == OptionAim::Tackle));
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

    // Man against man; others win the ball by being where it comes.
    bool IsTackle() const {
        const std::string_view id = action ? std::string_view(action->id) : std::string_view();
        return Contains(
            std::initializer_list<std::string_view>{
                "tackle", "last_tackle", "slide_tackle_wing", "derby_duel", "deny_line",
                "one_v_one_defend", "hold_off", "win_it_and_go", "chase_back", "track_back",
                "track_winger_run", "press_fullback", "win_back_high"},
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
};

}  // namespace

bool GuardsBreak(const PitchScene& scene, const MomentTypeDef* action) {
    return action && action->id == "sp_counter_guard" && !scene.IsDefensive();
}

PitchClip WriteWithoutBall(const PitchScene& scene, const PitchClip& arrival,
                           const HeroAnswer& answer) {
    return WithoutBall(scene, arrival, answer).Write();
}
