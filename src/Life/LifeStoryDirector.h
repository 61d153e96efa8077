// Decides which story of his life the hero meets next: one at a time, at most two new ones a
// season.
#pragma once

#include <cstdint>

struct CareerState;
struct LifeStoryDef;
struct LifeTales;
struct PlayerState;

namespace LifeStoryDirector {

// Chance that repeats: the lowest score wins.
uint32_t Mix(uint32_t seed, uint32_t value);
uint32_t Score(const CareerState& career, int today, int id);

// True when something has changed.
bool Sync(const PlayerState& player, CareerState& career, const LifeTales& tales);
bool SettlesIn(const CareerState& career);  // he has just moved to another club
// Whether its circumstances are those of today.
bool Fits(const PlayerState& player, const CareerState& career, const LifeStoryDef& story);
// The one that is offered or goes on; or none.
const LifeStoryDef* Visible(const PlayerState& player, const CareerState& career,
                            const LifeTales& tales);
// The one that has ended this week; or none.
const LifeStoryDef* JustOver(const CareerState& career, const LifeTales& tales);
void Finish(CareerState& career);
bool Dismiss(CareerState& career, int story);

}  // namespace LifeStoryDirector
