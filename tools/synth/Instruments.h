// The players of the band.
#pragma once

#include <string_view>

#include "Sound.h"

struct Note {
    double start, length;  // seconds
    double pitch;          // 60 is the middle C
    double loud;           // from 0 to 1
};

using Instrument = void (*)(const Note& note, Sound& into, Chance& chance);

Instrument InstrumentNamed(std::string_view name);  // none when there is no such player
