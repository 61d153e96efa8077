// What the hero adds to his home, each thing once, and the trip that he takes in the summer with
// those close to him.
#pragma once

#include <cstdint>
#include <span>
#include <string>

#include "Life/Things.h"

struct CareerState;
struct LifeContext;
struct OriginDef;

// Saved as a number: add new values at the end.
enum class HomeUpgrade { Recovery = 1, Gym, Guest, FamilyRoom, Leisure, Showcase };

struct HomeUpgradeDef {
    HomeUpgrade id;
    const char *title, *effect;
    int64_t price, upkeep;
    bool needsOwnHome;
};

namespace HomeService {

using LifestyleService::Pool;

std::span<const HomeUpgradeDef> All();  // as they are listed
const HomeUpgradeDef* Find(int id);     // or none
int64_t Price(const HomeUpgradeDef& upgrade, const OriginDef* origin);
bool Has(const PlayerState& player, HomeUpgrade upgrade);
std::string BlockReason(const LifeContext& life, HomeUpgrade upgrade);
bool Buy(const LifeContext& life, HomeUpgrade upgrade);

int64_t WeeklyUpkeep(const PlayerState& player);
float WeeklyEnergy(const PlayerState& player, const CareerState& career);
float RestMoraleBonus(const PlayerState& player);

// ---- The trip: one a summer, in place of a holiday or a camp ----
int64_t TripCost(const CareerState& career);
std::string TripBlock(const PlayerState& player, const CareerState& career);
std::string TripEffects(const PlayerState& player, const CareerState& career);
// What it brought; empty when nothing came of it.
std::string Trip(PlayerState& player, CareerState& career);

}  // namespace HomeService
