// Pictures of homes and cars: one of the item's own, or a cell of the picture that they all share.
#pragma once

#include <string>

struct LifestyleItemDef;
class Element;

namespace LifestyleIllustrations {

constexpr int Cells = 12;
// Which cell shows the item; -1 for an item without a picture.
int CellOf(const LifestyleItemDef& item);
// None for an item without a picture.
Element* Preview(Element& parent, const LifestyleItemDef& item);

}  // namespace LifestyleIllustrations
