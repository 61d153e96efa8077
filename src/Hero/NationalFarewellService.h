// How the hero leaves the national team: he announces it, and one more match is his.
#pragma once

#include <string>

struct NationalState;
struct PlayerState;

namespace NationalFarewellService {

bool CanAnnounce(const NationalState& national, const PlayerState& player);
void Announce(NationalState& national, int season);
// The match that he has announced is still to come.
bool IsFarewellMatch(const NationalState& national);
bool BlocksDrop(const NationalState& national);
bool BlocksCallUp(const NationalState& national);
bool CountsForFame(const NationalState& national);
std::string Close(NationalState& national);  // after that match

}  // namespace NationalFarewellService
