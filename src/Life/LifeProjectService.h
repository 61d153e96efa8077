// The long projects of the hero's life. Each begins with a talk, which takes an evening; then he
// pays for it, and it is done.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "Life/LifeContext.h"
#include "Life/LifeProjectCatalog.h"

struct LifeProjectState;
enum class FreeTimeActivity;

namespace LifeProjectService {

std::string Title(LifeProject id);
std::optional<LifeProject> ProjectForItem(std::string_view itemId);
// A thing that a project pays for follows no branch of its category.
bool IndependentItem(std::string_view itemId);
bool VisibleTo(const PlayerState& player, LifeProject id);
bool TouchesParents(LifeProject id);

const LifeProjectState* State(const CareerState& career, LifeProject id);  // or none
// 0 before he begins, 1 to talk it over, 2 to do his part, 3 done. What it pays for may have come
// to him by another way.
int Step(const PlayerState& player, const CareerState& career, LifeProject id);

// Why it can't be offered to him now; empty when it can.
std::string Unavailable(const PlayerState& player, const CareerState& career, LifeProject id);
// It was agreed for another child, or with another partner.
bool NeedsDiscussion(const PlayerState& player, const CareerState& career, LifeProject id);

bool Start(const PlayerState& player, CareerState& career, LifeProject id);
bool Pause(const PlayerState& player, CareerState& career, LifeProject id, bool paused);
bool Replan(const PlayerState& player, CareerState& career, LifeProject id);

// The step that the player has in front of him, and whether he pays for it or gives his evening.
struct Move {
    LifeProject id;
    int step = 1;
    bool pays = false;
};
std::string BlockReason(const LifeContext& life, const Move& move);
bool Advance(const LifeContext& life, const Move& move);
bool IsReady(const LifeContext& life, LifeProject id);
std::optional<LifeProject> Ready(const LifeContext& life);  // the first that waits for him

// What an evening with the family brings back of a project that is done; mostly nothing.
std::string EveningMemory(const PlayerState& player, const CareerState& career,
                          FreeTimeActivity activity);

}  // namespace LifeProjectService
