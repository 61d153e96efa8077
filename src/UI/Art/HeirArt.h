// Boys from behind: the one who takes over a shirt, before an empty goal in the evening sun, and
// the one that the hero was, on old photographs. And the hero in his bath.
#pragma once

#include <string_view>

#include "Data/ClubIdentity.h"

class Element;

// The portrait lends him its skin and its hair; 0 for none.
void AddHeir(Element& parent, const ClubIdentity& club, int number, std::string_view name,
             int portraitId);
void AddBoyhood(Element& photographs, int portraitId);
void AddBather(Element& room, int portraitId);
