#include "Hero/NationalCaptainService.h"

#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Records/Hero.h"
#include "Records/National.h"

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
