// The stories of the hero's life: where each of them stands, and whether it can go on.
#pragma once

#include <string>

#include "Data/LifeTales.h"

struct CareerState;
struct LifeStoryState;
struct PlayerState;
enum class RelationsLine;

namespace LifeStoryService {

constexpr int OfferDays = 42;                       // for which a story waits to be begun
constexpr int ParentsAlbum = 1, SharedEvening = 2;  // older than the list of all others

// By the number of the story; none before its first answer.
const LifeStoryState* State(const CareerState& career, int story);
LifeStoryState* StateOf(CareerState& career, int story);
LifeStoryState& Ensure(CareerState& career, int story);
bool IsOver(const LifeStoryState* state, const LifeStoryDef& story);  // told to its end
// The partner, and since when: another one makes it another story. Empty without one.
std::string Partner(const PlayerState& player);
std::string PartnerName(const PlayerState& player);

RelationsLine LineOf(StoryCircle circle);  // with whom it brings him closer
bool Available(const PlayerState& player, const CareerState& career, const LifeStoryDef& story);
// What it waits for, though it is his; mostly nothing.
std::string WaitsFor(const PlayerState& player, const CareerState& career,
                     const LifeStoryDef& story);

}  // namespace LifeStoryService
