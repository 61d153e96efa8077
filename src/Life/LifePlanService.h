// An evening that repeats by itself, week after week, until its weeks are over or he stops it.
#pragma once

#include <string>

#include "Life/FreeTimeService.h"

namespace LifePlanService {

constexpr FreeTimeActivity Kinds[] = {FreeTimeActivity::Rest, FreeTimeActivity::Home,
                                      FreeTimeActivity::Parents, FreeTimeActivity::Team};
constexpr int Endless = 0;
constexpr int Lengths[] = {2, 4, 8, Endless};  // weeks

bool IsEndless(const CareerState& career);
std::string StartBlock(const PlayerState& player, const CareerState& career, FreeTimeActivity kind,
                       int weeks);
bool Start(const PlayerState& player, CareerState& career, FreeTimeActivity kind, int weeks);
void Cancel(CareerState& career);
// What it did this week. An evening that he took himself stays his.
std::string Week(PlayerState& player, CareerState& career, const BalanceConfig& config);

}  // namespace LifePlanService
