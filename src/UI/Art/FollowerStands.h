// Who follows the hero, as a crowd: every season a stand, fuller than the last. The newest one
// wears his club's colours.
#pragma once

#include <vector>

#include "Data/ClubIdentity.h"
#include "UI/Art/ClubTheme.h"

class FollowerStands : public Element {
public:
    FollowerStands(std::vector<int> followers, const ClubIdentity& look);

    // How full a stand is beside the fullest, from 0 to 1: by the number of figures.
    static float HeightOf(int followers, int most);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
    Still StillPicture() const override;

private:
    const std::vector<int> followers;
    const ClubTheme::Colours club;
};
