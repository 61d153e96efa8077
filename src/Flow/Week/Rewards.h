// The hero's place in the side between matches, and the drinks that can still save it.
#pragma once

#include <string>

struct Career;
struct EnergyDrinkDef;

namespace GameFlow {

void RefreshSquadRole(Career& career);  // after his energy, morale or level has changed

// Before a match that he would start too tired to start.
bool ShouldOfferEnergy(Career& career);  // once a week; a drink or a reward is there
void MarkEnergyOffered(Career& career);
const EnergyDrinkDef* OfferDrink(const Career& career);             // or none
std::string BuyDrink(Career& career, const EnergyDrinkDef& drink);  // empty when he can't

}  // namespace GameFlow
