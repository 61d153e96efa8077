// Pictures of homes and cars, shown by the style sheets: each by its id, and one of twelve kinds
// for what has none of its own.
#pragma once

struct LifestyleItemDef;
class Element;

namespace LifestyleIllustrations {

constexpr int Cells = 12;
// Which picture shows the item; -1 for an item without a picture.
int CellOf(const LifestyleItemDef& item);
// None for an item without a picture.
Element* Preview(Element& parent, const LifestyleItemDef& item);
Element& RentedRoom(Element& parent);  // where he lives until he has a home of his own

}  // namespace LifestyleIllustrations
