// One story of the hero's life: decisions, a week apart, each of which takes an evening.
#pragma once

#include <string>

#include "Data/LifeTales.h"

struct BalanceConfig;
struct CareerState;
struct LifeStoryState;
struct PlayerState;

namespace LifeStoryService {

constexpr int OfferDays = 42;                       // for which a story waits to be begun
constexpr int ParentsAlbum = 1, SharedEvening = 2;  // older than the list of all others

// By the number of the story; none before its first answer.
const LifeStoryState* State(const CareerState& career, int story);
LifeStoryState* StateOf(CareerState& career, int story);
bool IsOver(const LifeStoryState* state, const LifeStoryDef& story);  // told to its end
// The partner, and since when: another one makes it another story. Empty without one.
std::string Partner(const PlayerState& player);
std::string PartnerName(const PlayerState& player);

bool Available(const PlayerState& player, const CareerState& career, const LifeStoryDef& story);
// What it waits for, though it is his; mostly nothing.
std::string WaitsFor(const PlayerState& player, const CareerState& career,
                     const LifeStoryDef& story);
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
