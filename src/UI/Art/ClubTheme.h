// Dresses a part of the screen in a club's colours. They are moved until a text on them can be
// read, whatever the club.
#pragma once

#include "Data/ClubIdentity.h"
#include "Platform/Toolkit/Element.h"

namespace ClubTheme {

void Apply(Element& element, const ClubIdentity& look);

struct Colours {
    Rgba slab, trim, tape, ink;
};
Colours Of(const ClubIdentity& look);
float Contrast(const Rgba& one, const Rgba& other);  // from 1 to 21

}  // namespace ClubTheme
