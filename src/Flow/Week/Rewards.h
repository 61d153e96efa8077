// Energy and morale between matches: drinks, and the rewards that the game gives away.
#pragma once

#include <string>

struct Career;
struct EnergyDrinkDef;

namespace GameFlow {

void RefreshSquadRole(Career& career);  // after his energy, morale or level has changed

// Before a match that he would start too tired to start.
bool ShouldOfferEnergy(Career& career);
void MarkEnergyOffered(Career& career);
const EnergyDrinkDef* OfferDrink(const Career& career);
std::string BuyDrink(Career& career, const EnergyDrinkDef& drink);  // empty when he can't

}  // namespace GameFlow
