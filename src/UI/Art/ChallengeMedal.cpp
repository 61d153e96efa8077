#include "UI/Art/ChallengeMedal.h"

#include "UI/Art/AchievementBadge.h"
#include "UI/Art/Metal.h"

// The ribbon is cut by the style sheet: it wears the club's colours.
ChallengeMedal::ChallengeMedal(int medal) : Element(ElementKind::Plain, "medal"), medal(medal) {
    IgnorePointer();
}

AchievementTier ChallengeMedal::TierOf(int medal) {
    if (medal >= 3) return AchievementTier::Gold;
    return medal == 2 ? AchievementTier::Silver : AchievementTier::Bronze;
}

Element::Still ChallengeMedal::StillPicture() const {
    return {"challenge " + std::to_string(medal), {100, 112}};
}

void ChallengeMedal::Paint(Painter& painter, Size) {
    constexpr Point kCentre{50, 71};
    constexpr int kSides = 12;
    const Metal metal(Pen(painter), AchievementBadge::ColorOf(TierOf(medal)));
    metal.Facet(Metal::Shadow, Ring({50, 72}, 38, kSides));
    metal.Gem(Ring(kCentre, 36, kSides), kCentre);
    metal.Facet(Metal::Dark, Ring(kCentre, 27, kSides));
    metal.Star(kCentre, 24, 11, 5);
}
