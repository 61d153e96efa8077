// One honour in gold ("--trophy-ink"): a cup, or what stands for it on a plinth. Every plane is cut
// into facets that the light meets from the upper left.
#pragma once

#include <optional>
#include <utility>

#include "Data/ClubIdentity.h"
#include "Platform/Toolkit/Element.h"
#include "Records/SeasonReport.h"

class SeasonTrophyArt : public Element {
public:
    explicit SeasonTrophyArt(std::string_view classes = "season-trophy");
    void SetKind(TrophyKind kind);
    void TieRibbons(const ClubIdentity& winner);  // in the colours of his club

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
    Still StillPicture() const override;

private:
    TrophyKind kind = TrophyKind::Cup;
    std::optional<std::pair<Rgba, Rgba>> ribbons;
};
