#include "Hero/InjuryFormService.h"

#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Hero/InjuryService.h"
#include "Records/Hero.h"

namespace InjuryFormService {

static int LengthOf(const PlayerState& player) {
    return player.injuryWeeksTotal < 1 ? player.injuryWeeksLeft : player.injuryWeeksTotal;
}
int TotalWeeks(PlayerState& player) {
    return player.injuryWeeksTotal = LengthOf(player);
}
bool LongInjury(const PlayerState& player, const BalanceConfig& config) {
    return InjuryService::IsInjured(player) && LengthOf(player) >= config.injuryFormMinWeeks;
}

float ShortageFor(int weeksTotal, const BalanceConfig& config) {
    if (weeksTotal < config.injuryFormMinWeeks) return 0;
    return std::min(1.0f, config.injuryFormPerWeek * static_cast<float>(weeksTotal));
}

void OnRecovered(PlayerState& player, const BalanceConfig& config) {
    const float shortage = ShortageFor(LengthOf(player), config);
    if (shortage <= 0) return;
    player.formShortage = std::max(player.formShortage, shortage);
    player.formSeasonsLeft = config.injuryFormMaxSeasons;
}

static void Reduce(PlayerState& player, float by) {
    player.formShortage = std::max(0.0f, player.formShortage - by);
}

void AfterMatch(PlayerState& player, float rating, bool started, const BalanceConfig& config) {
    if (player.formShortage <= 0) return;
    const float gain = config.injuryFormRecoverPerMatch +
                       (rating - config.injuryFormRatingPivot) * config.injuryFormRatingStep;
    Reduce(player, std::max(0.02f, started ? gain : gain * config.injuryFormBenchShare));
}

void TrainingWeek(PlayerState& player, const BalanceConfig& config) {
    if (!InjuryService::IsInjured(player)) Reduce(player, config.injuryFormTrainingPerWeek);
}

void OnOffseason(PlayerState& player) {
    if (player.formShortage <= 0 || --player.formSeasonsLeft > 0) return;
    player.formShortage = 0;
    player.formSeasonsLeft = 0;
}

float SquadPenalty(const PlayerState& player, const BalanceConfig& config) {
    return player.formShortage * config.injuryFormSquadPenalty;
}
float MatchMultiplier(const PlayerState& player, const BalanceConfig& config) {
    return 1 - player.formShortage * config.injuryFormMatchPenalty;
}
bool ShowsCaption(const PlayerState& player) {
    return player.formShortage > 0.05f;
}

}  // namespace InjuryFormService
