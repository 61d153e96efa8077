// The hero's shirt from the front: in the colours of the theme, or of a club once it is given one.
#pragma once

#include <optional>

#include "Platform/Toolkit/Element.h"
#include "UI/Art/ClubKit.h"

class ProfileJersey : public Element {
public:
    explicit ProfileJersey(std::string_view classes = "jersey");

    void SetClubIdentity(const ClubIdentity& identity);
    // Makes the number on the shirt readable.
    void ApplyNumberStyle(Element& number, float outlineWidth) const;
    static Rgba ComputeNumberColor(const Rgba& shirt);
    static Rgba ComputeNumberOutlineColor(const Rgba& shirt);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
    Still StillPicture() const override;

private:
    ClubKit Resolved() const;

    std::optional<ClubKit> club;
};
