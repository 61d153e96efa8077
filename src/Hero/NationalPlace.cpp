#include "Hero/NationalPlace.h"

#include <algorithm>
#include <utility>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Platform/Rounding.h"
#include "Records/Hero.h"
#include "Records/National.h"
#include "Records/Players.h"

// ---- The rival ----

namespace NationalRivalService {

int Shift(int heroOvr, const ScorerState* rival, const BalanceConfig& config) {
    if (!rival) return 0;
    const int shift =
        RoundToInt(config.nationalRivalTrustPerOvr * static_cast<float>(rival->ovr - heroOvr));
    return std::clamp(shift, -config.nationalRivalShiftCap, config.nationalRivalShiftCap);
}

std::string StartChangeLine(NationalState& national, bool started, const std::string& rivalName) {
    const bool known = std::exchange(national.lastStartedKnown, true);
    const bool before = std::exchange(national.lastStarted, started);
    if (!known || before == started || rivalName.empty()) return {};
    return L::F(started ? "Ты отобрал место в старте у {0}." : "{0} вернул себе место в старте.",
                rivalName);
}

}  // namespace NationalRivalService

// ---- The armband ----

namespace NationalCaptainService {

static void Take(NationalState& national) {
    national.captain = false;
    national.captainBenchMatches = 0;
}

static NationalCaptainChange KeepOrLose(NationalState& national, bool started,
                                        const BalanceConfig& config) {
    national.captainBenchMatches = started ? 0 : national.captainBenchMatches + 1;
    if (national.captainBenchMatches < std::max(1, config.nationalCaptainBenchLost))
        return NationalCaptainChange::None;
    Take(national);
    return NationalCaptainChange::Lost;
}

NationalCaptainChange AfterMatch(NationalState& national, const PlayerState& player, bool started,
                                 int startBar, int season, const BalanceConfig& config) {
    constexpr int kHighestBar = 95;
    if (national.captain) return KeepOrLose(national, started, config);
    const bool earned =
        national.calledUp && started && national.caps >= config.nationalCaptainCaps &&
        player.ageYears >= config.nationalCaptainAge &&
        national.trust >= std::min(startBar + config.nationalCaptainTrustGap, kHighestBar);
    if (!earned) return NationalCaptainChange::None;
    national.captain = national.everCaptain = true;
    national.captainSince = season;
    national.captainBenchMatches = 0;
    return NationalCaptainChange::Given;
}

bool OnDropped(NationalState& national) {
    const bool was = national.captain;
    Take(national);
    return was;
}

}  // namespace NationalCaptainService

// ---- The farewell ----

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
bool IsFarewellFixture(bool knockout) {
    return !knockout;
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
    if (national.everCaptain) line += L::T(" Капитанская повязка — тоже твоя история.");
    return line;
}

}  // namespace NationalFarewellService
