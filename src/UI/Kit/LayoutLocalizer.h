// The texts that stand in layouts, in the language of the game. Layouts are written in Russian;
// screens run this over a layout after loading it and again when the language changes. What code
// has written into an element since is left alone, as is everything with the class "loc-skip".
#pragma once

class Element;

namespace LayoutLocalizer {

void Apply(Element& root);

}  // namespace LayoutLocalizer
