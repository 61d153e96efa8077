#include "UI/Pitch/FreeKick.h"

#include <algorithm>

using Pitch::Between;
using Pitch::Distance;

namespace {

constexpr float kJogs = 6, kPassSpeed = 20, kLong = 18;  // metres a second, and metres

class FreeKickWriter {
public:
    FreeKickWriter(const PitchClip& stopped, bool own) : own(own) {
        for (const PitchClip::Runner& man : stopped.runners)
            clip.runners.push_back({man.own, man.keeper, man.hero, {{0, man.At(stopped.length)}}});
        clip.goesOn = true;
        clip.view = stopped.view;
        clip.ballStart = stopped.BallAt(stopped.length).place;
    }

    PitchClip Write() {
        const int taker = Taker(), mate = Mate(taker);
        const float kicks = StepUp(taker, Man(mate).At(0));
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
        constexpr float kBehind = 1.7f, kLooksUp = 0.35f;
        const Point ball = clip.ballStart;
        const Point behind = Between(ball, mate, -kBehind / Distance(ball, mate));
        const float comes = std::clamp(Distance(Man(taker).At(0), behind) / kJogs, 0.5f, 3.0f);
        Man(taker).RunTo(behind, 0, comes);
        return comes + kLooksUp;
    }

    void GiveRoom(int taker, float until) {
        constexpr float kAway = 6;
        for (size_t i = 0; i < clip.runners.size(); ++i) {
            PitchClip::Runner& man = clip.runners[i];
            const Point here = man.At(0);
            const float away = std::max(Distance(here, clip.ballStart), 0.5f);
            if (static_cast<int>(i) == taker || man.keeper || away >= kAway) continue;
            man.RunTowards(Between(clip.ballStart, here, kAway / away), 0, until, kJogs);
        }
    }

    PitchClip clip;
    const bool own;
};

}  // namespace

PitchClip WriteFreeKick(const PitchClip& stopped, bool own) {
    return FreeKickWriter(stopped, own).Write();
}
