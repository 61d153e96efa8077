// The long projects of the hero's life. Each begins with a talk, which takes an evening; then he
// pays for it, and it is done.
#pragma once

#include <string>

#include "Data/LifeTales.h"
#include "Life/LifeContext.h"

struct CareerState;
struct LifeProjectState;
enum class FreeTimeActivity;

namespace LifeProjectService {

bool VisibleTo(const PlayerState& player, const LifeProjectDef& project);
bool TouchesParents(const LifeProjectDef& project);

const LifeProjectState* State(const CareerState& career, const LifeProjectDef& project);  // or none
constexpr int Done = 3;
// 0 before he begins, 1 to talk it over, 2 to do his part, `Done`. What it pays for may have come
// to him by another way.
int Step(const PlayerState& player, const CareerState& career, const LifeProjectDef& project);

// Why it can't be offered to him now; empty when it can.
std::string Unavailable(const LifeContext& life, const LifeProjectDef& project);
// It was agreed for another child, or with another partner.
bool NeedsDiscussion(const PlayerState& player, const CareerState& career,
                     const LifeProjectDef& project);

bool Start(const LifeContext& life, const LifeProjectDef& project);
bool Pause(const PlayerState& player, CareerState& career, const LifeProjectDef& project,
           bool paused);
bool Replan(const LifeContext& life, const LifeProjectDef& project);

// What he would pay for it. The old pitch takes two of his evenings just as well.
int64_t Price(const LifeContext& life, const LifeProjectDef& project);
bool TakesHelp(const LifeProjectDef& project);
// The project that an answer to a story brings before its time; mostly none.
const LifeProjectDef* OpenedBy(const LifeContext& life, const LifeStoryDef& story, int step,
                               int choice);

// The step that the player has in front of him, and whether he pays for it or gives his evening.
struct Move {
    const LifeProjectDef& project;
    int step = 1;
    bool pays = false;
};
std::string BlockReason(const LifeContext& life, const Move& move);
bool Advance(const LifeContext& life, const Move& move);
bool IsReady(const LifeContext& life, const LifeProjectDef& project);
const LifeProjectDef* Ready(const LifeContext& life);  // the first that waits for him; or none

// What an evening with the family brings back of a project that is done; mostly nothing.
std::string EveningMemory(const PlayerState& player, const CareerState& career,
                          FreeTimeActivity activity);

}  // namespace LifeProjectService
