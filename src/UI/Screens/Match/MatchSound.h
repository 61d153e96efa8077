// What a match sounds like: the crowd follows play, and cues follow what is told.
#pragma once

#include "Core/GameAudio.h"

class LiveMatch;
struct MatchNews;

class MatchSound {
public:
    MatchSound();
    ~MatchSound();

    static void Play(SoundCue cue);
    static void Tell(const MatchNews& news);
    static void Follow(const LiveMatch& match);
};
