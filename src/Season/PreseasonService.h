// The training camp before a season: two friendlies in which the coach forms an impression. It
// fades over the first rounds, and belongs to one coach at one club.
#pragma once

#include <string>

#include "Platform/Random.h"

struct BalanceConfig;
struct CareerState;
struct RivalState;
struct WorldContext;

namespace PreseasonService {

int FriendlyIndex(int offseasonWeeksLeft);  // 0 or 1; -1 in a week without one
bool FriendlyDue(const CareerState& career, bool injured, bool nationalWeek);
Random Rng(const CareerState& career, int index);  // the same after a reload
// Empty when no club will do.
std::string PickOpponent(const WorldContext& ctx, const std::string& clubId, int index,
                         Random random);

struct FriendlyMatch {
    float rating = 6, pivot = 6;  // and what is expected
    int tasksDone = 0, tasksIssued = 0;
};
float MatchImpression(const FriendlyMatch& match, const BalanceConfig& config);
struct Impression {
    float added = 0, total = 0;
};
Impression Preview(const CareerState& career, float matchImpression, const BalanceConfig& config);
void Record(CareerState& career, int index, float matchImpression, const BalanceConfig& config);

float Bonus(const CareerState& career);  // for his place in the team
void FadeRound(CareerState& career);
void CloseCamp(CareerState& career, const BalanceConfig& config);
bool VerdictDue(const CareerState& career);

}  // namespace PreseasonService
