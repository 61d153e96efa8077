// The injury that the hero has. What can hurt him, and for how long, stands in Match/Injuries.cpp.
#pragma once

#include <string>
#include <string_view>

struct PlayerState;

namespace InjuryService {

bool IsInjured(const PlayerState& player);
// A shorter injury never replaces a longer one.
void Apply(PlayerState& player, std::string_view name, int weeks);
std::string Describe(std::string_view name, int weeks);

}  // namespace InjuryService
