// The pitch that the team of the season stands on: seen from behind the other goal, at night.
#pragma once

#include "Platform/Toolkit/Element.h"

class SeasonTeamPitchArt : public Element {
public:
    SeasonTeamPitchArt();

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
    Still StillPicture() const override;
};
