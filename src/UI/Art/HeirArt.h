// The boy who takes over a shirt: from behind, before an empty goal in the evening sun.
#pragma once

#include <string_view>

#include "Data/ClubIdentity.h"

class Element;

// The portrait lends him its skin and its hair; 0 for none.
void AddHeir(Element& parent, const ClubIdentity& club, int number, std::string_view name,
             int portraitId);
