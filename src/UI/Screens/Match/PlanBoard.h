// The coach's board: the team stands where the plan puts it, the hero with his number.
#pragma once

#include <string_view>

#include "Match/MatchEngine.h"
#include "Platform/Toolkit/Element.h"
#include "UI/Pitch/PitchKits.h"

class PlanBoard : public Element {
public:
    PlanBoard(MatchTempo tempo, std::string_view positionId, int number, const PitchKit& kit);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }

private:
    const MatchTempo tempo;
    const PitchKit kit;
    size_t hero;  // his place among the ten
};
