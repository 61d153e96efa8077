// The list of what waits for the hero away from football, with the news of it. Stories, moments and
// projects are added by Week and Refresh, everything else by a function of its own.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "Life/LifeContext.h"
#include "Records/Life.h"

struct CareerState;
struct LifeMomentContext;
enum class FreeTimeActivity;
enum class LifeSupport;
enum class Memento;

namespace LifeDeedService {

void Week(const LifeContext& life, const LifeMomentContext& context);
void Refresh(const LifeContext& life);     // after whatever he does
void FollowGoal(const LifeContext& life);  // tells once that he can buy what he saves for

// ---- What happened to him ----
void OnDeposit(CareerState& career, const std::string& itemId, DepositService::Outcome outcome,
               int64_t back, int64_t stake);
std::vector<LifeSupport> SupportEnding(const PlayerState& player);  // with this week
void OnSupportEnded(CareerState& career, const std::vector<LifeSupport>& ended);
void OnPlanEnded(CareerState& career, FreeTimeActivity kind);
void OnMemento(CareerState& career, Memento memento);

// ---- The list ----
bool IsOpen(const LifeDeedState& deed);
bool HasNew(const LifeContext& life);
// What he can see to now, the weightiest first.
std::vector<const LifeDeedState*> Open(const LifeContext& life);
const LifeDeedState* Top(const LifeContext& life);                     // or none
std::vector<const LifeDeedState*> History(const CareerState& career);  // the latest first
bool MarkSeen(CareerState& career, std::string_view key);

}  // namespace LifeDeedService
