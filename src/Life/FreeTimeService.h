// The hero's one free evening a week: what he could do with it, and what it brings him. A step of a
// project, a story or a consultation takes the same evening.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Life/FreeEvening.h"

struct BalanceConfig;
struct CareerState;
struct PlayerState;

namespace FreeTimeService {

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
