// What the hero will be in the next match, and the one reason that matters most.
#pragma once

#include <string>

class CareerScreen;
class Element;
struct NextMatch;
enum class SquadRole;

namespace RolePlate {

void Add(Element& hub, CareerScreen& screen, const NextMatch& next);

std::string Title(SquadRole role);  // "В старте"

}  // namespace RolePlate
