// What the hero will be in the next match, and the one reason that matters most.
#pragma once

class CareerScreen;
class Element;
struct Career;
struct NextMatch;

namespace RolePlate {

void Add(Element& hub, CareerScreen& screen, const NextMatch& next);
void AddDuel(Element& parent, const Career& career);  // he and his rival, in a line

}  // namespace RolePlate
