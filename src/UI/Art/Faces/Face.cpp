#include "UI/Art/Faces/Face.h"

#include <fmt/format.h>

#include "UI/Art/Faces/Cast.h"
#include "UI/Art/Faces/FacePainter.h"

Face::Face(std::string_view person, const FaceLook& look)
    : Element(ElementKind::Plain, "portrait"), person(person), look(look) {
    IgnorePointer();
}

Element::Still Face::StillPicture() const {
    std::string key =
        fmt::format("face {} {} {} {}", person, look.age, static_cast<int>(look.mood), look.kin);
    if (look.shirt)
        key += fmt::format(" {} {} {}", static_cast<int>(look.shirt->pattern),
                           ClubIdentity::ColorKey(look.shirt->primary),
                           ClubIdentity::ColorKey(look.shirt->secondary));
    return {key, {100, 100}};
}

std::string Face::WriteStill(Size) {
    return PaintFace(PersonCalled(person), look);
}
