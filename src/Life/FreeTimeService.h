// The hero's one free evening a week: what he could do with it, and what it brings him. A step of a
// project, a story or a consultation takes the same evening.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct BalanceConfig;
struct CareerState;
struct PlayerState;
enum class RelationsLine;

// Saves keep its number.
enum class FreeTimeActivity {
    Rest,
    Parents,
    Home,
    Team,
    Public,
    Project,  // this one and the next fill the evening from their own pages
    Support,
    Event,
    Guests,
    FamilyVisit,
};

namespace FreeTimeService {

bool Used(const CareerState& career);  // this week's evening is taken
// His last evening was theirs, this week or in the one that has just ended.
bool WasWith(const CareerState& career, RelationsLine line);
// Takes it for something that was decided and paid for elsewhere.
void Spend(CareerState& career, FreeTimeActivity activity, std::string result);

std::string Title(FreeTimeActivity activity);
int64_t EventCost(const CareerState& career);
// What to show this week: rest, and what he needs most.
std::vector<FreeTimeActivity> Offer(const PlayerState& player, const CareerState& career,
                                    const BalanceConfig& config);
// The same, and besides whatever a room of his has opened.
std::vector<FreeTimeActivity> OfferAtHome(const PlayerState& player, const CareerState& career,
                                          const BalanceConfig& config);
// Everything that his life allows at all.
std::vector<FreeTimeActivity> Options(const PlayerState& player, const CareerState& career,
                                      const BalanceConfig& config);
std::string BlockReason(FreeTimeActivity activity, const PlayerState& player,
                        const CareerState& career, const BalanceConfig& config);
// The same for any evening, though this week's is spent.
std::string Obstacle(FreeTimeActivity activity, const PlayerState& player,
                     const CareerState& career, const BalanceConfig& config);
std::string Effects(FreeTimeActivity activity, const PlayerState& player, const CareerState& career,
                    const BalanceConfig& config);
bool Take(FreeTimeActivity activity, PlayerState& player, CareerState& career,
          const BalanceConfig& config);

}  // namespace FreeTimeService
