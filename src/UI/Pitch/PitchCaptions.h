// The words over the pitch: what is going on, in the corner, and what has just happened, large.
#pragma once

#include <string>

#include "Platform/Toolkit/Element.h"
#include "UI/Pitch/Highlights.h"
#include "UI/Pitch/LivePlay.h"
#include "UI/Pitch/PitchKits.h"

class PitchCaptions {
public:
    explicit PitchCaptions(Element& pitch);

    void Step(float seconds);
    // At a higher speed a word is soon out of date.
    void Follow(const LivePlay& play, const PitchKits& kits, int speed);
    // On slate a word tells, on a side's colour it shouts.
    void Say(const std::string& text, const Rgba& side, float seconds, bool loud = true);
    void SayInPlay(const std::string& text, const Rgba& side);  // when the clip is over

    void BeginHighlight(const Highlight& highlight, const Rgba& side);
    void BeginScene(const Rgba& side);  // without words of its own
    void FollowClip(float second);
    void EndClip();
    void Hush();  // nothing goes on
    // `own`: the hero's team attacked. The word stands on the other side of the picture.
    void Shout(PitchBeat beat, bool own, bool assisted, bool onTheRight);
    void ShoutRedCard();

private:
    void PutUp(std::string_view text, std::string_view tone, float seconds, bool right);

    Element &word, &shout;
    float wordLeft = 0, shoutLeft = 0;  // seconds
    float pressure = 0, quietFor = 0;
    float coming = 0;  // an attack that was foretold, as in LivePlay
    bool knowsPressure = false;

    std::string subtitle, shot;
    Rgba side;
    float shotAt = 0;
    bool inClip = false;
    std::string later;  // for the play after the clip
    Rgba laterSide;
};
