// What an achievement is worth, as a medal: a shield, a stone of eight sides, a star, a star of
// eight. Until it is won there is only its outline.
#pragma once

#include "Data/AchievementDef.h"
#include "Platform/Toolkit/Element.h"

class AchievementBadge : public Element {
public:
    explicit AchievementBadge(AchievementTier tier, bool open = true);

    // Gives an element the tier's foil and metal: "--foil" is a ground, "--metal" ink on slate.
    static std::string_view ClassOf(AchievementTier tier);
    static Rgba ColorOf(AchievementTier tier);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
    Still StillPicture() const override;

private:
    const AchievementTier tier;
    const bool open;
};
