// What lies over the play for a moment: the net that moves, sparks, the ring of a hard contact, a
// card, and the paper that falls after a victory.
#pragma once

#include <array>

#include "UI/Pitch/PitchBrush.h"
#include "UI/Pitch/PitchClip.h"
#include "UI/Pitch/PitchKits.h"

class PitchEffects {
public:
    static constexpr Rgba kGood{0.784f, 1, 0.184f}, kBad{1, 0.416f, 0.353f};

    // `good`: for the hero's team. Places are those of play. Returns the colour that it has.
    Rgba Happen(const PitchClip::Beat& beat, bool good, const PitchKits& kits);
    void ShowCard(Point place, bool red);
    void Celebrate(bool bigMatch);
    void Flash(const Rgba& colour, float alpha);  // round the picture's edge

    void Step(float seconds, bool motion);
    bool IsQuiet() const;

    void PaintUnder(const PitchBrush& brush, const PitchFrame& frame) const;  // the players
    void PaintOver(const PitchBrush& brush, const PitchFrame& frame, const PitchKits& kits) const;
    Point Shake() const;  // of the whole picture, in pixels

    // How far the stands are on their feet for a goal, and whose.
    float joy = 0;
    bool ownJoy = true;

private:
    struct Spark {
        Point place, speed;  // in metres
        float age = 0, life = 0, size = 0;
        Rgba colour;
    };
    void Shock(float pixels, float seconds);
    void Burst(Point place, const Rgba& colour, float seconds);
    void ThrowSparks(bool own, const PitchKits& kits);
    void PaintNet(const PitchBrush& brush, const PitchFrame& frame) const;
    void PaintCard(const PitchBrush& brush, const PitchFrame& frame) const;
    void PaintPaper(const PitchBrush& brush, const PitchFrame& frame, const Rgba& own) const;

    double clock = 0;
    float net = 0;  // 1 when the ball hits it, then less
    bool rightNet = true;
    float netPlace = Pitch::kMiddle;
    float shake = 0, shakeTime = 0, shakeSeconds = 1;
    struct Ring {
        Point place;
        Rgba colour;
        float age = 9, seconds = 1;
    } ring;
    std::array<Spark, 18> sparks;
    float flash = 0;
    Rgba flashColour;
    struct Card {
        Point place;
        bool red = false;
        float left = 0;
    } card;
    float paper = 0, paperSeconds = 1;
};
