// Ratings of 0 to 100 in five tones, alone or inside a text.
#pragma once

#include <string_view>

class Element;

namespace RatingTone {

void Apply(Element& label, int value);
// Every free-standing number up to 100 takes the tone of its band.
void SetNumericText(Element& label, std::string_view text);

}  // namespace RatingTone
