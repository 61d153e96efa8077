// What both sides wear on the pitch. Clubs have whatever colours they like; here everybody must
// stand out from the grass, the teams from each other, and the keepers from them all.
#pragma once

#include "Data/ClubIdentity.h"
#include "Platform/Toolkit/Geometry.h"

struct PitchKit {
    Rgba shirt, rim;  // the rim is always seen on the shirt
    Rgba keeper;

    ClubIdentity Look() const;  // a club in the colours that it plays in today
};

struct PitchKits {
    PitchKit own, rival;

    // Who has no colours of his own gets blue at home and red as a guest.
    static PitchKits Of(const ClubIdentity* own, const ClubIdentity* rival);
    const PitchKit& Side(bool isOwn) const { return isOwn ? own : rival; }
};

namespace KitColours {

// How different two colours look, from 0 to 1 for black and white.
float PerceptualDist(const Rgba& one, const Rgba& other);
bool ClashesWithGrass(const Rgba& colour);
bool ColorsClash(const Rgba& one, const Rgba& other);
Rgba ContrastingRimFor(const Rgba& shirt);
// The colour of the right side where two clubs stand side by side: its own when that differs from
// the left one's.
Rgba ResolveDistinctAccent(const Rgba& left, const Rgba& right, const Rgba& rightSecond);

// The rivals as a page shows them beside the hero's club: where both look alike, they change.
ClubIdentity Beside(const ClubIdentity& own, ClubIdentity rival);

// Light enough for a line on the grass, and dark enough to lie on it as a shade.
Rgba Bright(const Rgba& colour);
Rgba Deep(const Rgba& colour);

}  // namespace KitColours
