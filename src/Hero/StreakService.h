// Matches in a row in which the hero did his job, or failed at it.
#pragma once

#include <string>

struct BalanceConfig;
struct MatchResult;
struct PlayerState;
struct PositionDef;

namespace StreakService {

constexpr int NoticedFrom = 3;  // matches

bool ByCleanSheet(const PositionDef* position);  // defenders are judged by them
bool Counts(const PositionDef* position, const MatchResult& result);
int AfterMatch(PlayerState& player, const PositionDef* position, const MatchResult& result,
               const BalanceConfig& config);
float MoraleDelta(int streak, const BalanceConfig& config);
std::string Note(const PlayerState& player, const PositionDef* position);

}  // namespace StreakService
