// What a challenge brings: bronze, silver or gold, on a ribbon in the colours of the club.
#pragma once

#include "Data/AchievementDef.h"
#include "Platform/Toolkit/Element.h"

class ChallengeMedal : public Element {
public:
    explicit ChallengeMedal(int medal);  // 1 to 3, 3 is gold
    static AchievementTier TierOf(int medal);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
    Still StillPicture() const override;

private:
    const int medal;
};
