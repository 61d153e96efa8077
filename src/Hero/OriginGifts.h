// What his origin gives the hero at once: to begin with, and with each new club.
#pragma once

struct CareerState;
struct OriginDef;
struct PlayerState;

namespace OriginService {

void Apply(PlayerState& player, const OriginDef* origin);  // to a new hero
void OnSigned(const OriginDef* origin, const PlayerState& player, CareerState& career, bool moved);

}  // namespace OriginService
