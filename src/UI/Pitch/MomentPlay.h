// A decision as it is played: how it comes about, and what comes of the hero's answer.
#pragma once

#include <optional>

#include "Match/MatchEngine.h"
#include "UI/Pitch/MomentScene.h"
#include "UI/Pitch/OptionAim.h"

// Everybody runs into his place and the ball comes to the hero. `from` is where it was before. In
// the next step of a chain they stand in their places already.
PitchClip WriteArrival(const PitchScene& scene, Point from, bool isNextStep = false);
// The next step of a chain: nobody has moved on but the ball, which comes back to the hero.
PitchScene NextScene(const PitchScene& before, const PitchClip& played,
                     const PendingMoment& moment);

struct HeroAnswer {
    const MomentResult& result;
    std::optional<OptionAim> aim;  // none when he let the time run out
    std::optional<PenOutcome> penalty;
    bool leadsToNext = false;

    // How the shot ended that his pass led to; none where nobody shot.
    std::optional<ChanceEnd> MateShot() const;
};
// Or has he, or his side, the ball?
bool PlaysAgainstIt(const PitchScene& scene, const HeroAnswer& answer);
// Goes on from the places that `arrival` has ended at.
PitchClip WriteOutcome(const PitchScene& scene, const PitchClip& arrival, const HeroAnswer& answer);

// A penalty that the hero does not take.
PitchClip WritePenalty(const MatchChance& chance, int corner);
