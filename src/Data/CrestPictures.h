// Makes a crest of any picture that somebody brings: square, with an even margin, readable on dark
// ground, and with two colours that its club can wear.
#pragma once

#include <optional>

#include "Platform/Picture.h"
#include "Platform/Toolkit/Geometry.h"

namespace CrestPictures {

struct CrestPalette {
    Rgba primary, secondary;
};
std::optional<CrestPalette> ExtractPalette(const Picture& picture);

Picture FitToSquare(const Picture& picture);  // what is seen of it
Picture ShrinkTo(const Picture& picture, int side);
bool IsDark(const Picture& picture);
void AddLightRim(Picture& picture);

}  // namespace CrestPictures
