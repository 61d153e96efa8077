#include "Flow/Fame.h"

#include <algorithm>

#include "Deals/TrainerService.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Hero/NationalFarewellService.h"
#include "Hero/ReputationService.h"
#include "Life/LifestyleService.h"
#include "Season/SeasonService.h"

namespace GameFlow {

// The share of the season's minutes that he played; nobody knows it in its first weeks.
static float StartShare(const Career& career) {
    const int played = ClubLeagueMatchesPlayed(career);
    if (played < 5) return FameContext().startShare;
    const float minutes = static_cast<float>(career.hero.seasonTotals.minutes);
    return std::clamp(minutes / static_cast<float>(played * 90), 0.0f, 1.0f);
}

static float ContributionsPerMatch(const Career& career) {
    const auto share = [](int contributions, int matches) {
        return matches < 1 ? 0 : static_cast<float>(contributions) / static_cast<float>(matches);
    };
    const CareerTotals& season = career.hero.seasonTotals;
    if (season.matches >= 5) return share(season.goals + season.assists, season.matches);
    if (career.state.history.empty()) return 0;
    const SeasonRecord& last = career.state.history.back();
    return share(last.goals + last.assists, last.matches);
}

FameContext FameContextNow(const Career& career) {
    const CareerState& state = career.state;
    FameContext fame;
    fame.ovr = HeroOvr(career);
    if (const CountryDef* country = HomeCountryOfClub(career)) {
        fame.countryPrestige = country->prestige;
        fame.divisionTier =
            std::max(0, country->TierOfLeague(SeasonService::BaseLeagueId(state.leagueId)));
    }
    fame.clubStrength = career.World().Strength(state.clubId);
    fame.continental = PlaysContinentalCup(career);
    fame.nationalCalledUp = NationalFarewellService::CountsForFame(career.data.national);
    fame.captain = state.captain;
    fame.startShare = StartShare(career);
    fame.contributionsPerMatch = ContributionsPerMatch(career);
    fame.fanTrust = state.fanTrust;
    fame.legacy = state.reputationLegacy;
    fame.image =
        LifestyleService::Image(career.hero, career.content.lifestyle, career.content.balance) +
        TrainerService::Image(state, career.content.balance);
    const OriginDef* origin = PlayerOrigin(career);
    if (origin && origin->reputationGain > 0) fame.originGain = origin->reputationGain;
    fame.ageYears = career.hero.ageYears;
    return fame;
}

}  // namespace GameFlow
