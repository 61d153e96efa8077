// Under the pitch: which colour is whose, and who has the ball. The sides stand as on the pitch.
#pragma once

#include "Platform/Toolkit/Element.h"

class LiveMatch;
struct PitchKits;

class FieldLegend {
public:
    void Fill(Element& parent, const LiveMatch& match, const PitchKits& kits);
    void Follow(const LiveMatch& match, bool endsChanged);

private:
    Element *legend = nullptr, *possession = nullptr;
    int shown = -1;  // percent at the left
};
