// What the coach has decided about the hero, in words.
#pragma once

#include <string>

struct Career;
enum class SquadRole;

namespace CoachVerdict {

std::string Title(SquadRole role);           // "В старте"
std::string Tired(const Career& career);     // too tired to begin a match
std::string TooTired(const Career& career);  // only where he would play more if he were rested

}  // namespace CoachVerdict
