#include "UI/Art/LifestyleIllustrations.h"

#include "Data/LifeDefs.h"
#include "Platform/Toolkit/Element.h"

namespace {

bool Holds(const std::string& id, std::initializer_list<const char*> parts) {
    for (const char* part : parts)
        if (id.find(part) != id.npos) return true;
    return false;
}

int HomeCell(const LifestyleItemDef& item) {
    if (item.price < 15'000) return 0;
    if (item.price < 200'000 || Holds(item.id, {"flat", "loft", "pent"})) return 1;
    return item.price < 1'000'000 ? 2 : 3;
}

int CarCell(const std::string& id) {
    if (Holds(id, {"hatch"})) return 4;
    if (Holds(id, {"electric"})) return 10;
    if (Holds(id, {"sedan"})) return 9;
    if (Holds(id, {"suv", "crossover"})) return 6;
    if (Holds(id, {"classic", "collection"})) return 8;
    return Holds(id, {"sport", "hyper"}) ? 11 : 7;
}

}  // namespace

int LifestyleIllustrations::CellOf(const LifestyleItemDef& item) {
    const bool home = item.category == LifestyleCategory::Housing;
    if (!home && item.category != LifestyleCategory::Car) return -1;
    if (item.illustrationCell >= Cells) return -1;
    if (item.illustrationCell >= 0) return item.illustrationCell;
    return home ? HomeCell(item) : CarCell(item.id);
}

static Element& Show(Element& parent, int cell) {
    Element& art = parent.New("lv-possession-art lv-possession-art--" + std::to_string(cell));
    art.IgnorePointer();
    return art;
}

Element* LifestyleIllustrations::Preview(Element& parent, const LifestyleItemDef& item) {
    const int cell = CellOf(item);
    if (cell < 0) return nullptr;
    Element& art = Show(parent, cell);
    if (!item.id.empty()) art.AddClass("lv-possession-art--" + item.id);
    return &art;
}

Element& LifestyleIllustrations::RentedRoom(Element& parent) {
    Element& room = Show(parent, 0);
    room.New("rented-shirt");  // his club's, on the wall
    return room;
}
