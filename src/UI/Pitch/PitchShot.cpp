#include "UI/Pitch/PitchShot.h"

#include <algorithm>
#include <cmath>

using Pitch::Between;
using Pitch::Distance;

namespace {

constexpr float kShotSpeed = 25, kReboundSpeed = 15;  // metres a second
constexpr float kReaches = 8;                         // a sprint with its start
constexpr float kOnTheLine = 102.4f;                  // the ball, with him behind it

class ShotWriter {
public:
    ShotWriter(PitchClip& clip, const PitchShot& shot)
        : clip(clip),
          shot(shot),
          kick(clip.Until()),
          start(clip.End()),
          side(shot.aim < 34 ? -1.0f : 1.0f) {}

    void Write() {
        switch (shot.end) {
            case ChanceEnd::Goal:
                return WriteGoal();
            case ChanceEnd::Save:
                return WriteSave();
            case ChanceEnd::Post:
                return WritePost();
            case ChanceEnd::Bar:
                return WriteBar();
            case ChanceEnd::Block:
            case ChanceEnd::OffTheLine:
                return WriteBlock();
            case ChanceEnd::Over:
                return WriteOver();
            default:
                return WriteMiss();
        }
    }

private:
    PitchClip::Runner& Man(int runner) { return clip.runners[static_cast<size_t>(runner)]; }

    // The ball flies there; returns when it arrives.
    float Strike(Point to) {
        const float seconds = std::max(Distance(start, to) / kShotSpeed, 0.36f) + rollsOn;
        clip.Fly(to, kick + seconds, shot.flight);
        return kick + seconds;
    }
    void Rebound(Point to, float height) {
        const float seconds = std::max(Distance(clip.End(), to) / kReboundSpeed, 0.4f);
        clip.Fly(to, clip.Until() + seconds, {height, 0, true});
    }
    void SlowDownUntil(float arrives) {
        clip.slowFrom = kick + 0.25f * (arrives - kick);
        clip.slowTo = arrives;
    }
    void End(PitchBeat beat, float at, Point place, float afterwards) {
        clip.Happens(beat, at, place);
        clip.seenAt = at;
        clip.length = std::max(at + afterwards, clip.Until());
        if (clip.Until() >= clip.length) return;
        const int holder = clip.ball.back().carrier;
        holder < 0 ? clip.Lie(clip.length) : clip.Carry(holder, clip.length);
    }

    // The keeper is beaten: he goes the other way, and nobody else stands in it.
    void KeeperGoesWrong(float arrives) {
        clip.MakeRoom(kick, arrives, {shot.shooter, shot.keeper, shot.blocker});
        if (shot.keeper < 0 || shot.keeperBeaten) return;
        PitchClip::Runner& keeper = Man(shot.keeper);
        const Point here = keeper.At(kick);
        const Point ball = Between(start, {Pitch::kLength, shot.aim},
                                   (here.x - start.x) / (Pitch::kLength - start.x));
        const float off = here.y - ball.y, way = std::abs(off) > 0.4f ? off : -side;
        const float wrong = ball.y + (way < 0 ? -4 : 4);
        keeper.RunTowards({std::min(here.x + 0.6f, 103.4f), wrong},
                          std::max(kick + 0.04f - shot.guesses, 0.0f), arrives, kDive);
    }

    // He cannot know yet that it won't reach him.
    void KeeperGoesAlong(float arrives) {
        constexpr float kSteps = 5;
        if (shot.keeper < 0 || shot.keeperBeaten) return;
        PitchClip::Runner& keeper = Man(shot.keeper);
        keeper.RunTowards({keeper.At(kick).x, shot.aim}, kick + 0.1f, arrives + 0.3f, kSteps);
    }

    void WriteGoal() {
        const Point net{Pitch::kLength + 1.7f, shot.aim};
        const float arrives = Strike(net);
        KeeperGoesWrong(arrives);
        SlowDownUntil(arrives);
        clip.Fly({net.x - 0.5f, shot.aim - 0.4f * side}, arrives + 0.5f, {0, 0, true});
        Celebrate(arrives);
        End(PitchBeat::Net, arrives, net, 1.9f);
    }

    // The scorer runs to the corner, his side after him; the others stand where they are.
    void Celebrate(float from) {
        const Point corner{97, shot.aim < 34 ? 9.0f : 59.0f};
        const float until = from + 1.9f;
        int place = 0;
        for (size_t i = 0; i < clip.runners.size(); ++i) {
            PitchClip::Runner& man = clip.runners[i];
            const Point here = man.At(from);
            if (static_cast<int>(i) == shot.shooter) {
                man.RunTowards(corner, from + 0.1f, until, 6.5f);
            } else if (man.own && !man.keeper) {
                // They come from all sides and do not run into each other.
                const float angle = 2.2f + 0.95f * static_cast<float>(place++);
                const Point scorer = Man(shot.shooter).At(kick);
                const Point meets = Between(scorer, corner, 0.6f);
                man.RunTowards({meets.x + 5.4f * std::cos(angle), meets.y + 5.4f * std::sin(angle)},
                               from + 0.25f, until, 6);
            } else if (!man.keeper) {
                man.RunTowards({here.x - 2, here.y}, from + 0.1f, until, 1.2f);
            }
        }
    }

    void WriteSave() {
        const float reach = shot.keeper >= 0 ? Man(shot.keeper).At(kick).x : 102;
        const Point gloves{std::clamp(reach - 0.6f, start.x + 3, 102.2f), shot.aim};
        const float arrives = Strike(gloves);
        SlowDownUntil(arrives);
        clip.MakeRoom(kick, arrives, {shot.shooter, shot.keeper, shot.blocker});
        PitchClip::Runner& keeper = Man(shot.keeper);
        const float from = keeper.At(kick).y;
        const float stretch = std::clamp((shot.aim - from) * 0.35f, -1.6f, 1.6f);
        const Point body{gloves.x + 1.7f, shot.aim - stretch};
        keeper.RunTowards(body, kick + 0.04f, arrives, kDive);
        if (shot.caught) {
            clip.ball.back().receiver = shot.keeper;
            clip.Carry(shot.keeper, arrives + 1.1f);
        } else {
            Rebound({gloves.x - 7, 34 + side * 13}, 0.28f);
        }
        End(PitchBeat::Save, arrives, gloves, 1.2f);
    }

    void WritePost() {
        const Point post{104.7f, shot.aim < 34 ? Pitch::kNearPost : Pitch::kFarPost};
        const float arrives = Strike(post);
        KeeperGoesWrong(arrives);
        SlowDownUntil(arrives);
        Rebound({96.5f, 34 + side * 10.5f}, 0.28f);
        End(PitchBeat::Post, arrives, post, 1.2f);
    }

    // It comes down where it came from.
    void WriteBar() {
        const Point bar{104.7f, std::clamp(shot.aim, 32.0f, 36.0f)};
        const float arrives = Strike(bar);
        KeeperGoesWrong(arrives);
        SlowDownUntil(arrives);
        Rebound({94, bar.y + 2 * side}, 0.8f);
        End(PitchBeat::Bar, arrives, bar, 1.2f);
    }

    // It flies on over the line, to the boards.
    void WriteMiss() {
        const float wide = 34 + side * (3.66f + 1.6f + std::abs(shot.aim - 34) * 0.5f);
        const float arrives = Strike({Pitch::kLength, wide});
        KeeperGoesWrong(arrives);
        SlowDownUntil(arrives);
        clip.Fly({108.6f, 34 + 1.22f * (wide - 34)}, arrives + 0.2f, {0.1f, 0, true});
        End(PitchBeat::Miss, arrives, {Pitch::kLength, wide}, 0.9f);
    }

    // It is still high above the bar, and lands in the stand.
    void WriteOver() {
        const Point bar{Pitch::kLength, std::clamp(shot.aim, 31.5f, 36.5f)};
        const Point stand = Between(start, bar, (113 - start.x) / (bar.x - start.x));
        const float seconds = std::max(Distance(start, stand) / kShotSpeed, 0.5f);
        clip.Fly(stand, kick + seconds, {2.2f, 0, false});
        const float share = (bar.x - start.x) / (stand.x - start.x);
        const float passes = kick + share * seconds;
        KeeperGoesWrong(passes);
        SlowDownUntil(passes);
        End(PitchBeat::Over, passes, bar, 0.9f);
    }

    int NearestDefender(Point place, bool behindTheBall) {
        int nearest = -1;
        float least = 99;
        for (size_t i = 0; i < clip.runners.size(); ++i) {
            const PitchClip::Runner& man = clip.runners[i];
            const Point here = man.At(kick);
            // A block of the hero's would be told as his.
            if (man.own || man.keeper || man.hero) continue;
            if (behindTheBall && here.x < start.x + 1) continue;
            const float away = Distance(here, place);
            if (away < least) {
                least = away;
                nearest = static_cast<int>(i);
            }
        }
        return nearest;
    }

    int DefenderFor(Point place) {
        if (shot.blocker >= 0) return shot.blocker;
        const int found = NearestDefender(place, true);
        return found >= 0 ? found : NearestDefender(place, false);
    }

    // Where a defender meets the ball, and where he stands then.
    struct Meeting {
        Point place, body;
        float late;  // seconds that he would need to have set off before the kick
    };
    Meeting MeetingOf(int defender) {
        const Point goal{104, shot.aim}, here = Man(defender).At(kick);
        if (Man(defender).inWall)
            return {Between(here, start, 1.8f / Distance(here, start)), here, 0};
        const float share = (here.x - 2 - start.x) / (goal.x - start.x);
        const bool onTheLine = shot.end == ChanceEnd::OffTheLine;
        const Point place =
            Between(start, goal,
                    onTheLine ? std::clamp((kOnTheLine - start.x) / (goal.x - start.x), 0.3f, 1.0f)
                              : std::clamp(share, 0.25f, 0.8f));
        const Point body{place.x + 1.8f, place.y + std::clamp(here.y - place.y, -0.8f, 0.8f)};
        const float flies = std::max(Distance(start, place) / kShotSpeed, 0.36f);
        float late = 0;  // the earlier he sets off, the farther he may have to run
        for (int round = 0; round < 3; ++round)
            late = std::max(0.0f, Distance(Man(defender).At(kick - late), body) / kReaches - flies);
        return {place, body, late};
    }

    // Far from where the play began there may be more of them than it showed.
    bool WasOutOfSight(Point place) const {
        constexpr float kSees = 27;
        return Distance(place, clip.ballStart) > kSees;
    }
    int ComesFromBehind(Point body) {
        constexpr float kBehind = 4, kAside = 6;
        const float aside = body.y < Pitch::kMiddle ? kAside : -kAside;
        const Point stands{std::min(body.x + kBehind, 103.0f), body.y + aside};
        clip.runners.push_back({false, false, false, {{0, stands}}});
        return static_cast<int>(clip.runners.size()) - 1;
    }

    // Nobody of the shooter's side stands where it is blocked.
    void LeaveItToHim(Point place, float arrives) {
        constexpr float kRoom = 4.5f, kSteps = 8, kSees = 0.8f;
        for (size_t i = 0; i < clip.runners.size(); ++i) {
            PitchClip::Runner& man = clip.runners[i];
            const Point here = man.At(arrives);
            const float away = std::max(Distance(here, place), 0.1f);
            if (!man.own || static_cast<int>(i) == shot.shooter || away >= kRoom) continue;
            man.RunTowards(Between(place, here, kRoom / away), std::max(kick - kSees, 0.0f),
                           arrives, kSteps);
        }
    }

    // Somebody throws himself into it.
    void WriteBlock() {
        const bool onTheLine = shot.end == ChanceEnd::OffTheLine;
        int found = DefenderFor(Between(start, {104, shot.aim}, onTheLine ? 0.88f : 0.36f));
        if (found < 0) return WriteMiss();
        Meeting meeting = MeetingOf(found);
        if (meeting.late > kick && WasOutOfSight(meeting.place)) {
            found = ComesFromBehind(meeting.body);
            meeting = MeetingOf(found);
        }
        // Nobody could be there in time: right before the goal it rolls slowly, and else the
        // shooter takes one touch more.
        constexpr float kPushesIt = 94;
        if (meeting.late > kick && onTheLine && start.x > kPushesIt) {
            rollsOn = meeting.late - kick;
        } else if (meeting.late > kick && shot.shooter >= 0) {
            clip.Carry(shot.shooter, meeting.late);
            kick = clip.Until();
            start = clip.End();
            meeting = MeetingOf(found);
        }
        const auto& [place, body, late] = meeting;
        PitchClip::Runner& man = Man(found);
        const float arrives = Strike(place);
        onTheLine ? KeeperGoesWrong(arrives) : KeeperGoesAlong(arrives);
        clip.MakeRoom(kick, arrives, {shot.shooter, shot.keeper, found});
        LeaveItToHim(place, arrives);
        man.RunTo(body, std::max(kick - late, 0.0f), arrives);
        man.RunTo({body.x + 0.6f, body.y}, arrives, arrives + 0.5f);
        const float out = place.y < 34 ? -1.0f : 1.0f;
        Rebound({place.x - (onTheLine ? 8 : 3.5f), place.y + out * 11}, 0.3f);
        End(onTheLine ? PitchBeat::OffTheLine : PitchBeat::Block, arrives, place, 1.1f);
    }

    PitchClip& clip;
    const PitchShot& shot;
    float kick, rollsOn = 0;  // seconds
    Point start;
    const float side;  // of the goal's middle that he aims at
};

}  // namespace

void WriteShot(PitchClip& clip, const PitchShot& shot) {
    ShotWriter(clip, shot).Write();
}

float AwayFromKeeper(const PitchClip& clip, int keeper, float corner) {
    const Point ball = clip.End();
    const Point here = clip.runners[static_cast<size_t>(keeper)].At(clip.Until());
    const auto room = [&](float aim) {
        const float share = (here.x - ball.x) / (Pitch::kLength - ball.x);
        return std::abs(here.y - Between(ball, {Pitch::kLength, aim}, share).y);
    };
    const float one = Pitch::kMiddle - corner, other = Pitch::kMiddle + corner;
    return room(one) > room(other) ? one : other;
}
