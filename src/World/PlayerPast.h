// What stays of a player: the clubs that he has left, and his name once he has ended his career.
#pragma once

#include <string>

#include "Records/Players.h"

struct WorldState;

namespace WorldPlayersService {

constexpr int ArchiveLimit = 300;  // retired players who are remembered

bool IsNotable(const ScorerState& player);
void Archive(WorldState& world, RetiredStar star);
void AddTrail(ScorerState& player, const std::string& clubId);

}  // namespace WorldPlayersService
