// After a long injury the hero is fit again, but short of match form.
#pragma once

struct BalanceConfig;
struct PlayerState;

namespace InjuryFormService {

// Of the injury that he has. It is noted here, so ask before a week of it has healed.
int TotalWeeks(PlayerState& player);
bool LongInjury(const PlayerState& player, const BalanceConfig& config);
float ShortageFor(int weeksTotal, const BalanceConfig& config);
void OnRecovered(PlayerState& player, const BalanceConfig& config);
void AfterMatch(PlayerState& player, float rating, bool started, const BalanceConfig& config);
void TrainingWeek(PlayerState& player, const BalanceConfig& config);
void OnOffseason(PlayerState& player);
float SquadPenalty(const PlayerState& player, const BalanceConfig& config);
float MatchMultiplier(const PlayerState& player, const BalanceConfig& config);
bool ShowsCaption(const PlayerState& player);

}  // namespace InjuryFormService
