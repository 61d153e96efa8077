// Decides which story of his life the hero meets next: one at a time, at most two new ones a
// season.
#pragma once

#include <cstdint>
#include <optional>

struct CareerState;
struct PlayerState;
enum class LifeStory;

namespace LifeStoryDirector {

// Chance that repeats: the lowest score wins.
uint32_t Mix(uint32_t seed, uint32_t value);
uint32_t Score(const CareerState& career, int today, int id);

bool Sync(const PlayerState& player, CareerState& career);  // true when something has changed
// Whether its circumstances are those of today.
bool Fits(const PlayerState& player, const CareerState& career, LifeStory story);
std::optional<LifeStory> Visible(const PlayerState& player, const CareerState& career);
bool HasAction(const PlayerState& player, const CareerState& career);
void Finish(CareerState& career);
bool Dismiss(CareerState& career, LifeStory story);

}  // namespace LifeStoryDirector
