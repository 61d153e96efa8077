// The room that the sounds are played in, and the last touch before they leave it.
#pragma once

#include "Sound.h"

// What comes back from the walls. Seconds until nothing is heard any more.
Sound Reverberation(const Sound& dry, double seconds, double darkness = 0.35);
// Repeats that wander from side to side, each softer and darker.
Sound Echoes(const Sound& dry, double apart, double keeps);

// Lifts what lies above 1000 Hz, softly.
void AddAir(Sound& sound, double decibels);
// What rings on after the end is heard at the start: the loop has no seam.
Sound Looped(const Sound& sound, double seconds);
// As loud as that on the whole; what is loud and soft in it stays so.
void Level(Sound& loop, double decibels);
// Evens out the loudness, as a whole (-18 is that of calm music) and from phrase to phrase.
void Master(Sound& loop, double decibels);
