// The hero's shirt from behind, as it hangs in the dressing room: his number, and his name over it.
#pragma once

#include <string_view>

#include "Data/ClubIdentity.h"
#include "Platform/Toolkit/Element.h"

class ShirtBack : public Element {
public:
    explicit ShirtBack(std::string_view classes = "shirt-back");

    using Element::Set;
    // Without a number (0) nothing is printed yet.
    void Set(const ClubIdentity& look, int number, std::string_view name = {});

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
    Still StillPicture() const override;

private:
    Rgba cloth, trim;
    Element *printedName, *printedNumber;
};

// On a hanger: it swings when it is hung there, and at every touch.
Element& HangShirt(Element& parent, std::string_view classes, const ClubIdentity& look, int number);
