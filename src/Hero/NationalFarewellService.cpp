#include "Hero/NationalFarewellService.h"

#include <utility>

#include "Core/L.h"
#include "Records/Hero.h"
#include "Records/National.h"

namespace NationalFarewellService {

constexpr int kMinAge = 31, kMinCaps = 10;

bool CanAnnounce(const NationalState& national, const PlayerState& player) {
    return national.calledUp && !national.farewellAnnounced && !national.retiredFromNational &&
           player.ageYears >= kMinAge && national.caps >= kMinCaps && national.tournamentId.empty();
}

void Announce(NationalState& national, int season) {
    if (std::exchange(national.farewellAnnounced, true)) return;
    national.farewellSeason = season;
}

bool IsFarewellMatch(const NationalState& national) {
    return BlocksDrop(national) && national.tournamentId.empty();
}
bool BlocksDrop(const NationalState& national) {
    return national.farewellAnnounced && !national.farewellPlayed;
}
bool BlocksCallUp(const NationalState& national) {
    return national.retiredFromNational;
}
bool CountsForFame(const NationalState& national) {
    return national.calledUp || national.farewellPlayed;
}

std::string Close(NationalState& national) {
    national.calledUp = national.pendingMatch = national.captain = false;
    national.captainBenchMatches = 0;
    national.farewellPlayed = national.retiredFromNational = true;
    std::string line = L::F(
        "Прощальный матч сыгран. За сборную: матчей {0}, голов {1}, турниров "
        "{2}.",
        national.caps, national.goals, national.tournamentsPlayed);
    if (national.everCaptain) line += " " + L::T("Капитанская повязка — тоже твоя история.");
    return line;
}

}  // namespace NationalFarewellService
