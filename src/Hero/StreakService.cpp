#include "Hero/StreakService.h"

#include <algorithm>
#include <cstdlib>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Hero/MoraleService.h"
#include "Match/MatchResult.h"
#include "Platform/Lists.h"
#include "Records/Hero.h"

namespace StreakService {

constexpr int kMoraleSteps = 3;

bool ByCleanSheet(const PositionDef* position) {
    static constexpr std::string_view kDefenders[] = {"cb", "lb", "rb", "defensive_mid"};
    return !position || Contains(kDefenders, position->id);
}

bool Counts(const PositionDef* position, const MatchResult& result) {
    return ByCleanSheet(position) ? result.opponentScore == 0
                                  : result.playerGoals + result.playerAssists > 0;
}

int AfterMatch(PlayerState& player, const PositionDef* position, const MatchResult& result,
               const BalanceConfig& config) {
    if (result.minutes < 1) return player.streak;
    player.streak =
        Counts(position, result) ? std::max(player.streak, 0) + 1 : std::min(player.streak, 0) - 1;
    player.bestStreak = std::max(player.bestStreak, player.streak);
    if (const float delta = MoraleDelta(player.streak, config); delta != 0)
        MoraleService::Apply(player, delta, config);
    return player.streak;
}

float MoraleDelta(int streak, const BalanceConfig& config) {
    const int steps = std::clamp(std::abs(streak) - NoticedFrom + 1, 0, kMoraleSteps);
    return config.streakMoraleStep * static_cast<float>(streak < 0 ? -steps : steps);
}

std::string Note(const PlayerState& player, const PositionDef* position) {
    const int length = std::abs(player.streak);
    if (length < NoticedFrom) return {};
    const bool good = player.streak > 0;
    const char* text = ByCleanSheet(position)
                           ? good ? "{0} подряд на ноль." : "{0} подряд с пропущенными."
                       : good ? "{0} подряд с голом или пасом."
                              : "{0} подряд без гола и паса.";
    return L::F(text, Plural::Matches(length));
}

}  // namespace StreakService
