#include "Press/FanNames.h"

#include <iterator>

namespace FanNames {

static constexpr const char* kFirst[] = {
    "goal",     "ultra",   "curva",   "pitch",   "derby", "volley", "header", "corner",
    "keeper",   "striker", "winger",  "terrace", "scarf", "anthem", "banner", "matchday",
    "halftime", "offside", "penalty", "tiki",    "taka",  "golazo", "chant",  "north",
    "south",    "east",    "west",    "red",     "blue",  "green",  "white",  "black",
    "gold",     "silver",  "lucky",   "loyal",   "true",  "old",    "young",  "big"};
static constexpr const char* kSecond[] = {
    "fan",    "boy",  "girl", "king",  "queen", "hero", "lad",   "kid",   "end",  "stand",
    "zone",   "talk", "eye",  "heart", "soul",  "life", "dream", "fever", "club", "crew",
    "nation", "army", "wall", "net",   "boots", "ball", "post",  "bar",   "spot", "line",
    "fox",    "wolf", "lion", "eagle", "hawk",  "bear", "tiger", "shark", "owl",  "bull"};

std::string Nick(int32_t seed) {
    const uint32_t hash = static_cast<uint32_t>(seed) * 0x9E3779B1u;
    const uint32_t mixed = (hash ^ (hash >> 13)) * 0x01000193u;
    const uint32_t number = (mixed ^ (mixed >> 11)) * 0x01000193u;
    const std::string first = kFirst[hash % std::size(kFirst)];
    const std::string second = kSecond[mixed % std::size(kSecond)];
    if (number % 3 == 1) return first + second + std::to_string(1960 + number % 60);
    return first + "_" + second + (number % 3 == 2 ? std::to_string(number % 100) : "");
}

}  // namespace FanNames
