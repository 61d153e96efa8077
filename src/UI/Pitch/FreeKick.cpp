#include "UI/Pitch/FreeKick.h"

#include <algorithm>

using Pitch::Between;
using Pitch::Distance;

namespace {

constexpr float kJogs = 6, kPassSpeed = 20, kLong = 18;  // metres a second, and metres
constexpr float kLooksUp = 0.35f;                        // seconds

class FreeKickWriter {
public:
    FreeKickWriter(const PitchClip& stopped, bool own, bool heroPlays)
        : own(own), heroPlays(heroPlays) {
        for (const PitchClip::Runner& man : stopped.runners)
            clip.runners.push_back({man.own, man.keeper, man.hero, {{0, man.At(stopped.length)}}});
        clip.goesOn = true;
        clip.view = stopped.view;
        clip.ballStart = stopped.BallAt(stopped.length).place;
    }

    PitchClip Write() {
        const int taker = Taker(), mate = Mate(taker);
        const float kicks =
            std::max({StepUp(taker, Man(mate).At(0)), SendHimOff(), BuildWall() + kLooksUp});
        GiveRoom(taker, kicks);
        clip.Lie(kicks);
        const float away = Distance(clip.ballStart, Man(mate).At(kicks));
        const float arrives = kicks + std::clamp(away / kPassSpeed, 0.4f, 1.3f);
        if (away > kLong) clip.view.reset();  // the picture goes along
        clip.Pass(mate, arrives, {away > kLong ? 0.7f : 0.05f, 0, away <= kLong});
        clip.MakeRoom(kicks, arrives, {taker, mate});
        clip.seenAt = arrives;
        clip.actionAt = kicks;
        clip.length = arrives + 0.25f;
        clip.Carry(mate, clip.length);
        clip.Finish();
        return std::move(clip);
    }

private:
    PitchClip::Runner& Man(int i) { return clip.runners[static_cast<size_t>(i)]; }
    int Men() const { return static_cast<int>(clip.runners.size()); }
    float FromBall(int i) { return Distance(Man(i).At(0), clip.ballStart); }

    // The hero does nothing that he has not been asked about.
    bool CanPlay(int i) { return Man(i).own == own && !Man(i).hero; }

    int Taker() {
        int nearest = -1;
        for (int i = 0; i < Men(); ++i)
            if (CanPlay(i) && (nearest < 0 || FromBall(i) < FromBall(nearest))) nearest = i;
        return nearest >= 0 ? nearest : Join();
    }

    // Whom he finds: the man with the most room.
    int Mate(int taker) {
        constexpr float kShortest = 8, kFarthest = 35;
        int free = -1;
        float most = 3;
        for (int i = 0; i < Men(); ++i) {
            if (i == taker || !CanPlay(i) || Man(i).keeper) continue;
            if (FromBall(i) < kShortest || FromBall(i) > kFarthest) continue;
            float room = 12;
            for (int other = 0; other < Men(); ++other)
                if (Man(other).own != own)
                    room = std::min(room, Distance(Man(i).At(0), Man(other).At(0)));
            if (room <= most) continue;
            most = room;
            free = i;
        }
        return free >= 0 ? free : Join();
    }

    // Where nobody is, somebody comes from behind.
    int Join() {
        constexpr float kOutOfSight = 28;
        const float x = clip.ballStart.x + (own ? -kOutOfSight : kOutOfSight);
        const float across = clip.ballStart.y < Pitch::kMiddle ? kOutOfSight : -kOutOfSight;
        const bool isOnPitch = x > 4 && x < Pitch::kLength - 4;
        const Point place = isOnPitch ? Point{x, clip.ballStart.y}
                                      : Point{clip.ballStart.x, clip.ballStart.y + across};
        clip.runners.push_back({own, false, false, {{0, place}}});
        return Men() - 1;
    }

    // He stands behind it, as seen from whom he finds. Returns when he plays it.
    float StepUp(int taker, Point mate) {
        constexpr float kBehind = 1.7f;
        const Point ball = clip.ballStart;
        const Point behind = Between(ball, mate, -kBehind / Distance(ball, mate));
        const float comes = std::clamp(Distance(Man(taker).At(0), behind) / kJogs, 0.5f, 3.0f);
        Man(taker).RunTo(behind, 0, comes);
        return comes + kLooksUp;
    }

    // Nobody plays on before he has gone. Returns when he is off.
    float SendHimOff() {
        const int hero = clip.Hero();
        if (heroPlays || hero < 0) return 0;
        constexpr float kOff = 3, kFromBall = 6;
        const Point here = Man(hero).At(0);
        const Point off{here.x + (here.x < clip.ballStart.x ? -kFromBall : kFromBall),
                        here.y < Pitch::kMiddle ? -kOff : Pitch::kWidth + kOff};
        const float gone = Distance(here, off) / kJogs;
        Man(hero).RunTo(off, 0, gone);
        return gone;
    }

    // The nearest of those who defend step between the ball and their goal, when it is near.
    // Returns when they stand.
    float BuildWall() {
        constexpr float kNear = 32, kAway = 9.25f, kStep = 2.5f, kReach = 25, kHurries = 7.5f;
        constexpr int kMost = 3;
        const Point ball = clip.ballStart, goal{own ? Pitch::kLength : 0, Pitch::kMiddle};
        const float away = Distance(ball, goal);
        if (away > kNear) return 0;
        const Point way{(goal.x - ball.x) / away, (goal.y - ball.y) / away};
        const Point middle{ball.x + kAway * way.x, ball.y + kAway * way.y};
        std::vector<int> wall;
        for (int i = 0; i < Men(); ++i)
            if (Man(i).own != own && !Man(i).hero && !Man(i).keeper &&
                Distance(Man(i).At(0), middle) < kReach)
                wall.push_back(i);
        const auto nearer = [&](int one, int other) {
            return Distance(Man(one).At(0), middle) < Distance(Man(other).At(0), middle);
        };
        std::sort(wall.begin(), wall.end(), nearer);
        if (wall.size() > kMost) wall.resize(kMost);
        // Nobody crosses another's way.
        const auto along = [&](int man) {
            const Point place = Man(man).At(0);
            return (place.y - middle.y) * way.x - (place.x - middle.x) * way.y;
        };
        std::sort(wall.begin(), wall.end(),
                  [&](int one, int other) { return along(one) < along(other); });
        float stand = 0;
        for (size_t i = 0; i < wall.size(); ++i) {
            const float aside =
                kStep * (static_cast<float>(i) - static_cast<float>(wall.size() - 1) / 2);
            const Point place{middle.x - aside * way.y, middle.y + aside * way.x};
            PitchClip::Runner& man = Man(wall[i]);
            const float there = Distance(man.At(0), place) / kHurries;
            man.RunTo(place, 0, std::max(there, 0.1f));
            man.inWall = true;
            stand = std::max(stand, there);
        }
        return stand;
    }

    void GiveRoom(int taker, float until) {
        constexpr float kAway = 6;
        for (size_t i = 0; i < clip.runners.size(); ++i) {
            PitchClip::Runner& man = clip.runners[i];
            const Point here = man.At(0);
            const float away = std::max(Distance(here, clip.ballStart), 0.5f);
            const bool goes =
                static_cast<int>(i) == taker || man.inWall || (man.hero && !heroPlays);
            if (goes || man.keeper || away >= kAway) continue;
            man.RunTowards(Between(clip.ballStart, here, kAway / away), 0, until, kJogs);
        }
    }

    PitchClip clip;
    const bool own, heroPlays;
};

}  // namespace

PitchClip WriteFreeKick(const PitchClip& stopped, bool own, bool heroPlays) {
    return FreeKickWriter(stopped, own, heroPlays).Write();
}
