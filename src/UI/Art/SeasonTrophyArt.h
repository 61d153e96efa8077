// One honour in gold ("--trophy-ink"): a cup, or what stands for it on a plinth.
#pragma once

#include "Honours/TrophyKind.h"
#include "Platform/Toolkit/Element.h"

class SeasonTrophyArt : public Element {
public:
    explicit SeasonTrophyArt(std::string_view classes = "season-trophy");
    void SetKind(TrophyKind kind);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }

private:
    TrophyKind kind = TrophyKind::Cup;
};
