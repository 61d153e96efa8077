// How a brand changes the way people see the hero, and what it costs him beside his time.
#pragma once

#include <string>
#include <vector>

struct BalanceConfig;
struct CareerState;
struct PlayerState;
struct SponsorDef;
class Random;

namespace SponsorEffects {

constexpr int DoorWeeks = 15;  // in which a scandalous name keeps the better brands away

void OnSign(const SponsorDef& brand, CareerState& career, const BalanceConfig& config);
float WeeklyMorale(const PlayerState& player, const std::vector<SponsorDef>& pool);
// As long as a deal runs, it goes on moving trust, a point every so many weeks.
int WeeksPerPoint(const SponsorDef& brand);
void WeeklyTrust(const PlayerState& player, const std::vector<SponsorDef>& pool,
                 CareerState& career, const BalanceConfig& config);
// At most one shoot a week; the line of it.
std::string RollShoot(PlayerState& player, const std::vector<SponsorDef>& pool, Random& random);

}  // namespace SponsorEffects
