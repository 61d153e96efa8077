// What the hero will be in the next match, and the one reason that matters most.
#pragma once

#include <string>

class CareerScreen;
class Element;
struct Career;
struct NextMatch;
enum class SquadRole;

namespace RolePlate {

void Add(Element& hub, CareerScreen& screen, const NextMatch& next);

std::string Title(SquadRole role);  // "В старте"
// Only where he would play more if he were rested.
std::string TooTired(const Career& career);
void AddDuel(Element& parent, const Career& career);  // he and his rival, in a line

}  // namespace RolePlate
