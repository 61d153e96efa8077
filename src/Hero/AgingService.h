// The hero's age: what a year takes from him and gives him, and when he may or must stop.
#pragma once

#include <string>

struct BalanceConfig;
struct OriginDef;
struct PlayerState;
class Random;

namespace AgingService {

std::string AgeOneYear(PlayerState& player, const BalanceConfig& config, const OriginDef* origin,
                       Random& random);
// The points that a group of attributes loses in a year.
int Decline(int age, int fromAge, const BalanceConfig& config, Random& random);
bool BeforePeak(const PlayerState& player, const BalanceConfig& config);
bool CanRetire(const PlayerState& player, const BalanceConfig& config);
bool MustRetire(const PlayerState& player, const BalanceConfig& config);
// Whatever he wants: he must retire when it closes.
bool InLastSeason(const PlayerState& player, const BalanceConfig& config);
float AgeAppealPenalty(const PlayerState& player, const BalanceConfig& config);
constexpr int LongestContract = 3;  // in seasons; shorter for who must retire sooner
int MaxContractSeasons(const PlayerState& player, const BalanceConfig& config);

}  // namespace AgingService
