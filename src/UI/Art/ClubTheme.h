// Dresses a part of the screen in a club's colours. They are moved until a text on them can be
// read, whatever the club.
#pragma once

#include "Data/ClubIdentity.h"
#include "Platform/Toolkit/Element.h"

namespace ClubTheme {

void Apply(Element& element, const ClubIdentity& look);

struct Colours {
    Rgba slab;   // behind text, off the slate
    Rgba cloth;  // of its shirts: a black club wears black
    Rgba trim;
    Rgba tape;  // the trim as it shows on slate and beside the slab
    Rgba ink;
};
Colours Of(const ClubIdentity& look);
float Contrast(const Rgba& one, const Rgba& other);  // from 1 to 21

}  // namespace ClubTheme
