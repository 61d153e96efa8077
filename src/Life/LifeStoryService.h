// One story of the hero's life: two decisions, a week apart, each of which takes an evening.
#pragma once

#include <string>

#include "Life/LifeStoryCatalog.h"

struct BalanceConfig;
struct CareerState;
struct LifeStoryState;
struct PlayerState;

namespace LifeStoryService {

const LifeStoryState* State(const CareerState& career, LifeStory story);  // or none
LifeStoryState* StateOf(CareerState& career, LifeStory story);
// The partner, and since when: another one makes it another story. Empty without one.
std::string Partner(const PlayerState& player);
std::string PartnerName(const PlayerState& player);

bool Available(const PlayerState& player, const CareerState& career, LifeStory story);
std::string BlockReason(const PlayerState& player, const CareerState& career, LifeStory story);

std::string Title(LifeStory story);
std::string Body(const PlayerState& player, const CareerState& career, LifeStory story);
std::string Choice(LifeStory story, int step, int choice);
std::string Effects(const PlayerState& player, LifeStory story, const BalanceConfig& config,
                    int choice);
// Which story the answer may bring later; mostly none.
std::string Opens(LifeStory story, int step, int choice);

// False when the story is not where the player saw it.
bool Choose(PlayerState& player, CareerState& career, const BalanceConfig& config, LifeStory story,
            int step, int choice);

}  // namespace LifeStoryService
