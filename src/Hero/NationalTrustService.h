// How far the national coach trusts the hero, 0 to 100: what it takes to be called up, to stay and
// to start.
#pragma once

#include <string>

struct BalanceConfig;
struct MatchSummary;
struct NationalState;
struct PlayerState;

namespace NationalTrustService {

// ---- The bars, by the national team's strength ----
int Required(float nationalStrength, const BalanceConfig& config);
int DropLevel(float nationalStrength, const BalanceConfig& config);
int StartBar(float nationalStrength, const BalanceConfig& config, int shift);
// The shift is that of his rival for the place.
bool StartsMatch(const NationalState& national, float nationalStrength, const BalanceConfig& config,
                 const PlayerState& player, int rivalShift);

// ---- What changes it ----
int Baseline(const PlayerState& player, const BalanceConfig& config);  // what his name is worth
void EnsureSeeded(NationalState& national, const PlayerState& player, float nationalStrength,
                  const BalanceConfig& config);
// A new coach knows the hero by his name more than by what he did.
void MeetNewCoach(NationalState& national, const PlayerState& player, const BalanceConfig& config);
// These answer by how much it has changed in the end.
int Add(NationalState& national, int delta);
int AfterClubMatch(NationalState& national, const MatchSummary& match, float clubStrength,
                   const BalanceConfig& config);
int AfterNationalMatch(NationalState& national, const MatchSummary& match,
                       const BalanceConfig& config);
int AfterIdleWeek(NationalState& national, const BalanceConfig& config);
void AfterTrophy(NationalState& national, const BalanceConfig& config);
// Those who aren't called up are slowly forgotten, or remembered by their name.
void WeeklyDrift(NationalState& national, const PlayerState& player, const BalanceConfig& config);

// ---- What is said of it ----
std::string Standing(const NationalState& national, float nationalStrength,
                     const BalanceConfig& config);
std::string Advice(const NationalState& national, float nationalStrength,
                   const BalanceConfig& config);
std::string HubLine(const NationalState& national, const std::string& teamName,
                    float nationalStrength, const BalanceConfig& config);

}  // namespace NationalTrustService
