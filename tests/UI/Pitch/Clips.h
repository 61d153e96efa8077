// What the tests of the pitch ask of a piece of play.
#pragma once

#include <algorithm>

#include "UI/Pitch/PitchClip.h"

namespace Clips {

constexpr float kMoment = 1.0f / 60;

// The fastest that anybody runs, and the ball flies, in metres a second.
struct Speeds {
    float man = 0, ball = 0;
};
inline Speeds SpeedsOf(const PitchClip& clip) {
    Speeds most;
    const auto speed = [](Point from, Point to) { return Pitch::Distance(from, to) / kMoment; };
    for (float at = 0; at < clip.length; at += kMoment) {
        for (const PitchClip::Runner& man : clip.runners)
            most.man = std::max(most.man, speed(man.At(at), man.At(at + kMoment)));
        most.ball =
            std::max(most.ball, speed(clip.BallAt(at).place, clip.BallAt(at + kMoment).place));
    }
    return most;
}

inline bool IsInNet(Point ball, bool rightGoal) {
    const float beyond = rightGoal ? ball.x - Pitch::kLength : -ball.x;
    return beyond > 0.3f && beyond < Pitch::kNetDepth + 0.3f && ball.y > Pitch::kNearPost &&
           ball.y < Pitch::kFarPost;
}

// How close the ball comes to the middle of a keeper who does not stop it.
inline float ClosestToKeeper(const PitchClip& clip) {
    float least = 99;
    for (float at = clip.actionAt; at < clip.seenAt; at += kMoment) {
        const PitchClip::Ball ball = clip.BallAt(at);
        for (const PitchClip::Runner& man : clip.runners)
            if (man.keeper && ball.height < 0.6f)
                least = std::min(least, Pitch::Distance(man.At(at), ball.place));
    }
    return least;
}

// How deep a low ball flies into somebody who neither kicks, gets nor stops it, in metres.
inline float DeepestInMan(const PitchClip& clip) {
    constexpr float kBody = 1.7f, kOverHeads = 0.75f, kAtFoot = 3;
    float deepest = 0;
    for (size_t i = 0; i < clip.ball.size(); ++i) {
        const PitchClip::Leg& leg = clip.ball[i];
        const Point start = clip.BallAt(leg.from + 0.001f).place;
        const Point end = clip.BallAt(leg.to - 0.001f).place;
        if (leg.carrier >= 0 || Pitch::Distance(start, end) < 5) continue;
        for (size_t man = 0; man < clip.runners.size(); ++man) {
            const PitchClip::Runner& runner = clip.runners[man];
            if (static_cast<int>(man) == leg.receiver ||
                Pitch::Distance(runner.At(leg.from), start) < kAtFoot ||
                Pitch::Distance(runner.At(leg.to), end) < kAtFoot)
                continue;
            for (float at = leg.from; at < leg.to; at += kMoment) {
                const PitchClip::Ball ball = clip.BallAt(at);
                if (ball.height < kOverHeads)
                    deepest = std::max(deepest, kBody - Pitch::Distance(ball.place, runner.At(at)));
            }
        }
    }
    return deepest;
}

// For how many seconds two men stand in one another, away from the ball.
inline float SecondsInOneAnother(const PitchClip& clip) {
    constexpr float kWide = 2.3f, kLook = 0.05f;  // metres; a player is drawn 2.8 wide
    const size_t men = clip.runners.size();
    std::vector<float> seconds(men * men);
    std::vector<Point> place(men);
    for (float at = 0; at < clip.length; at += kLook) {
        const Point ball = clip.BallAt(at).place;
        for (size_t i = 0; i < men; ++i)
            place[i] = clip.runners[i].At(at);
        for (size_t one = 0; one < men; ++one)
            for (size_t other = 0; other < one; ++other)
                if (Pitch::Distance(place[one], place[other]) < kWide &&
                    Pitch::Distance(ball, place[one]) > 5)
                    seconds[one * men + other] += kLook;
    }
    return *std::max_element(seconds.begin(), seconds.end());
}

// How far somebody stands offside when a team-mate plays the ball to him, in metres.
inline float DeepestOffside(const PitchClip& clip) {
    float deepest = 0;
    for (size_t i = 1; i < clip.ball.size(); ++i) {
        const PitchClip::Leg &before = clip.ball[i - 1], &pass = clip.ball[i];
        const int giver = std::max(before.carrier, before.receiver);
        if (giver < 0 || pass.receiver < 0 || pass.carrier >= 0) continue;
        const bool own = clip.runners[static_cast<size_t>(pass.receiver)].own;
        if (clip.runners[static_cast<size_t>(giver)].own != own) continue;
        const auto ahead = [own](Point place) { return own ? place.x : Pitch::kLength - place.x; };
        std::vector<float> others;
        for (const PitchClip::Runner& man : clip.runners)
            if (man.own != own) others.push_back(ahead(man.At(pass.from)));
        if (others.size() < 2) continue;
        std::sort(others.rbegin(), others.rend());
        const float line =
            std::max({others[1], ahead(clip.BallAt(pass.from).place), Pitch::kCentreSpot.x});
        const PitchClip::Runner& man = clip.runners[static_cast<size_t>(pass.receiver)];
        deepest = std::max(deepest, ahead(man.At(pass.from)) - line);
    }
    return deepest;
}

}  // namespace Clips
