// Typical figures of a match by position, for the world's players: their matches are not simulated
// one by one.
#pragma once

#include <string_view>

enum class StatKind;

namespace StatNorms {

constexpr float WorldMinutes = 87;  // of a match

bool HasBackground(StatKind kind);  // goals and assists are counted, not estimated
float OvrFactor(int ovr);
float Background(std::string_view role, StatKind kind);  // in 90 minutes
// What the hero's moments would bring in a match.
float ExpectedEpisodes(std::string_view role, StatKind kind, int ovr);
float Character(int id, std::string_view name, StatKind kind);  // a player's own, for life

}  // namespace StatNorms
