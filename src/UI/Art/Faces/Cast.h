// Everybody who has a face, and what it is made of.
#pragma once

#include "UI/Art/Faces/Pieces.h"

enum Mark : uint32_t {
    kFreckles = 1,
    kMole = 2,
    kScar = 4,
    kSlit = 8,    // in an eyebrow
    kStrip = 16,  // over the nose, as players wear it
    kRing = 32,   // in an ear
    kBand = 64,   // in the hair
    kDyed = 128,  // hair, but not brows and beard
    kTips = 256,  // of the hair are fair
    kBigEars = 512,
    kCord = 1024,  // of a whistle
    kSunglasses = 2048,
    kWoman = 4096,
};

struct Person {
    std::string name;
    int skin;
    const Head* head;
    const Hair* hair;
    const Tone* tone;
    const Brows* brows;
    const Eyes* eyes;
    const Rgba* iris;
    const Nose* nose;
    const Mouth* mouth;
    const Beard* beard;
    int age;
    float turn;  // -1 to the left, 1 to the right
    float tilt;  // in degrees
    const Clothes* clothes;
    Rgba own, second;  // the colours of his clothes
    Rgba hat;
    bool wearsClubKit;  // in place of them
    const Glasses* glasses = nullptr;
    uint32_t marks = 0;

    bool Has(Mark mark) const { return marks & mark; }
};

const Person& PersonCalled(std::string_view name);
