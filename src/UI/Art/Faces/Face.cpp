#include "UI/Art/Faces/Face.h"

#include "UI/Art/Colours.h"
#include "UI/Art/Pen.h"

Face::Face(std::string_view person, const FaceLook& look)
    : Element(ElementKind::Plain, "portrait"), person(person), look(look) {
    IgnorePointer();
}

Element::Still Face::StillPicture() const {
    return {"face " + person, {100, 100}};
}

void Face::Paint(Painter& painter, Size) {
    const Pen pen(painter);
    pen.Disc(Colours::Hex(0xD09565), {50, 42}, 24);
    pen.Fill(Colours::Hex(0x21365A), "M0 100Q0 78 34 74Q50 88 66 74Q100 78 100 100Z");
}
