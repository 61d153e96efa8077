#include "Hero/InjuryService.h"

#include "Core/L.h"
#include "Core/Plural.h"
#include "Records/Hero.h"

namespace InjuryService {

bool IsInjured(const PlayerState& player) {
    return player.injuryWeeksLeft > 0;
}

void Apply(PlayerState& player, std::string_view name, int weeks) {
    if (weeks <= 0 || weeks < player.injuryWeeksLeft) return;
    // What only makes it longer has no name of its own.
    if (!IsInjured(player) || !name.empty()) player.injuryName = name;
    if (!IsInjured(player)) {
        player.injuryWeeksTotal = weeks;
        player.adInjuryCuts = 0;
    } else {
        if (player.injuryWeeksTotal < 1) player.injuryWeeksTotal = player.injuryWeeksLeft;
        player.injuryWeeksTotal += weeks - player.injuryWeeksLeft;
    }
    player.injuryWeeksLeft = weeks;
}

std::string Describe(std::string_view name, int weeks) {
    if (name.empty()) return L::F("Вне игры {0}.", Plural::Weeks(weeks));
    return L::F("{0} — вне игры {1}.", L::T(name), Plural::Weeks(weeks));
}

}  // namespace InjuryService
