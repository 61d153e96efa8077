// Players who come into the world: from which country, how old and how good.
#pragma once

#include <string>

struct CountryDef;
struct ScorerState;
struct WorldContext;
struct WorldDef;
class Random;
class SquadLayout;

namespace WorldPlayersService {

int ClampOvr(int ovr);
std::string PickNationality(const CountryDef* clubCountry, const WorldDef& world, Random& random);
int StartAge(int slot, Random& random, const SquadLayout& layout);
void Endow(ScorerState& player, const WorldContext& ctx, int slot, int age, Random& random);
// He played before the hero's first season, and nobody has counted what he did until then.
bool HasUncountedPast(int age, int season);

}  // namespace WorldPlayersService
