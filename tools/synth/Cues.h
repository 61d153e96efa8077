// The short sounds of the game and the crowd of its stadium.
#pragma once

#include <string>

#include "Sound.h"

struct Cue {
    std::string name;
    bool loops;
    Sound sound;
};
std::vector<Cue> AllCues();
