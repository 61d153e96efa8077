// Six attributes as a hexagon that grows out of its middle when it is shown.
#pragma once

#include <vector>

#include "Platform/Toolkit/Element.h"

class AttributeRadarArt : public Element {
public:
    // Six, clockwise from the top. Made anew on a page that was already seen it stands still.
    explicit AttributeRadarArt(std::vector<int> values, bool grows = true);

    // How far from the middle a value stands; a little one is still seen.
    static float NormalizeStat(int value);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return values.size() >= 6; }
    bool MovesAlways() const override { return true; }  // it grows while its page comes in

private:
    void Grow();

    const std::vector<int> values;
    float reveal = 1;
    TimerRef growth;
};
