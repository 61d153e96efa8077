// Shows every component and every painted element in its states, for us to look at.
#pragma once

#include "Data/Content.h"
#include "Platform/Toolkit/Element.h"

namespace Gallery {

void Show(Element& root, const Content& content);

}  // namespace Gallery
