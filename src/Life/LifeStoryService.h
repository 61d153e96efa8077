// One story of the hero's life: decisions, a week apart, each of which takes an evening.
#pragma once

#include <string>

#include "Life/LifeStories.h"

struct BalanceConfig;
struct CareerState;
struct PlayerState;

namespace LifeStoryService {

std::string BlockReason(const PlayerState& player, const CareerState& career,
                        const LifeStoryDef& story);

std::string Body(const PlayerState& player, const CareerState& career, const LifeStoryDef& story);
std::string Effects(const PlayerState& player, const LifeStoryDef& story,
                    const BalanceConfig& config, int choice);
// Which story the answer may bring later; mostly none.
std::string Opens(const LifeTales& tales, const LifeStoryDef& story, int step, int choice);

// False when the story is not where the player saw it.
bool Choose(PlayerState& player, CareerState& career, const BalanceConfig& config,
            const LifeStoryDef& story, int step, int choice);

}  // namespace LifeStoryService
