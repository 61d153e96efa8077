// Before a match that the hero would start too tired to start: what can still save his place.
#pragma once

#include <string>

struct Career;
struct EnergyDrinkDef;

namespace GameFlow {

bool ShouldOfferEnergy(Career& career);  // once a week; a drink or a reward is there
void MarkEnergyOffered(Career& career);
const EnergyDrinkDef* OfferDrink(const Career& career);             // or none
std::string BuyDrink(Career& career, const EnergyDrinkDef& drink);  // empty when he can't

}  // namespace GameFlow
