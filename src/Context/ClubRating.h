// A club's strength as screens show it, and who its derby rival is.
#pragma once

#include <string>

struct WorldDef;

namespace ClubRating {

int Value(float strength);
int HalfStars(float strength);  // 1 to 10
std::string Stars(float strength);
std::string Tier(float strength, bool inEurope);  // "середняк"
std::string Full(float strength, bool inEurope);
constexpr float LevelGap = 5;  // of strength, from which a club plays higher or lower
std::string Compare(float offered, float current);

}  // namespace ClubRating

namespace ClubRivalry {

// The strongest two clubs of a city are each other's rivals. A city is known by the club's id
// without its number and by the first word of its name. Empty when there is no rival.
std::string DerbyRivalOf(const WorldDef& world, const std::string& clubId);

}  // namespace ClubRivalry
