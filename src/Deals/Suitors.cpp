#include "Deals/Suitors.h"

#include <algorithm>
#include <limits>

#include "Context/HisClub.h"
#include "Data/BalanceConfig.h"
#include "Data/OriginDef.h"
#include "Data/WorldDef.h"
#include "Deals/AgentService.h"
#include "Hero/AgingService.h"
#include "Hero/HeroLevel.h"
#include "Hero/SquadService.h"
#include "Platform/Lists.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "Records/World.h"

namespace TransferService {

// ---- How clubs see him ----

float Appeal(const PlayerState& player, const PositionDef* position, const BalanceConfig& config) {
    float appeal = static_cast<float>(SquadService::Ovr(player, position)) +
                   config.appealPerReputation * static_cast<float>(player.reputation) -
                   AgingService::AgeAppealPenalty(player, config);
    const CareerTotals& season = player.seasonTotals;
    if (season.matches < 1) return appeal;
    const auto matches = static_cast<float>(season.matches);
    const float pivot = SquadService::RatingPivot(config.reputationRatingPivot, position);
    appeal += config.appealRatingScale * (season.ratingSum / matches - pivot);
    return appeal + config.appealGoalsPerMatchScale * static_cast<float>(season.goals) / matches;
}

SquadService::Outlook OutlookAt(const HeroMarket& hero, const std::string& clubId) {
    return SquadService::OfferOutlookTier(hero.player, hero.career, clubId,
                                          hero.world.Strength(clubId), hero.position, hero.config);
}

static float AwardReach(const CareerState& career, const BalanceConfig& config) {
    if (career.history.empty()) return 0;
    const SeasonRecord& last = career.history.back();
    const int major = last.ballonDor + last.leaguePlayerOfSeason + last.europeanShoe;
    const int minor = last.goldenBoot + last.assistCrown + last.youngPlayer;
    return static_cast<float>(major) * config.interestBreakoutMajorAward +
           static_cast<float>(minor) * config.interestBreakoutMinorAward;
}

static float FormReach(const PlayerState& player, const BalanceConfig& config) {
    const CareerTotals& season = player.seasonTotals;
    if (season.matches < std::max(1, config.seasonMinMatches)) return 0;
    return config.interestBreakoutPerContribution *
           static_cast<float>(season.goals + season.assists) / static_cast<float>(season.matches);
}

// What is done in a strong league counts: 0 in the weakest of the world, 1 in the strongest.
static float LeagueWeight(const HeroMarket& hero) {
    const LeagueState* own = hero.world.DivisionOfClub(hero.career.clubId);
    if (!own) return 0;
    float weakest = std::numeric_limits<float>::max(), strongest = 0, sum = 0;
    for (const LeagueState& league : hero.world.world->divisions)
        for (const std::string& clubId : league.clubIds) {
            const float strength = hero.world.Strength(clubId);
            weakest = std::min(weakest, strength);
            strongest = std::max(strongest, strength);
            if (&league == own) sum += strength;
        }
    if (strongest - weakest < 0.01f) return 1;
    const float average = sum / static_cast<float>(own->clubIds.size());
    return std::clamp((average - weakest) / (strongest - weakest), 0.0f, 1.0f);
}

float BreakoutReach(const HeroMarket& hero) {
    const float reach = AwardReach(hero.career, hero.config) + FormReach(hero.player, hero.config);
    if (reach <= 0) return 0;
    return std::clamp(reach * LeagueWeight(hero), 0.0f, hero.config.interestBreakoutMax);
}

float StretchCeiling(const HeroMarket& hero) {
    return StretchCeiling(hero, BreakoutReach(hero));
}

float StretchCeiling(const HeroMarket& hero, float breakoutReach) {
    const BalanceConfig& config = hero.config;
    const int age = hero.player.ageYears;
    if (age <= config.stretchSigningMaxAge) return std::numeric_limits<float>::max();
    const float level =
        SquadService::MarketScore(hero.player, hero.position, config) + config.rivalStrengthOffset;
    if (age >= config.veteranMarketAge) return level - config.squadStartMargin;
    return level - config.squadSubMargin + std::max(0.0f, breakoutReach);
}

bool FitsPlayer(float clubStrength, int ovr, const BalanceConfig& config) {
    return SquadService::RivalCeiling(clubStrength, config) - ovr <= config.transferFitMaxGap;
}

bool HasMoved(const CareerState& career) {
    return career.lastTransferSeason == career.season;
}

// ---- Abroad ----

int ForeignReputationGate(const CountryDef* country, const CareerState& career,
                          const BalanceConfig& config) {
    if (!country) return 0;
    const float cut = std::clamp(AgentService::ForeignGateCut(career), 0.0f, 1.0f);
    return RoundToInt(static_cast<float>(country->prestige * config.foreignInterestPerPrestige) *
                      (1 - cut));
}

static float ForeignScale(const OriginDef* origin) {
    return origin ? std::clamp(origin->foreignOpenReputationScale, 0.3f, 1.5f) : 1;
}

// Under eighteen he may cross a border only inside this area, or to go home.
static bool MinorMayMove(const HeroMarket& hero, const CountryDef& to) {
    static constexpr std::string_view kArea[] = {
        "aut", "bel", "bul", "cro", "cyp", "cze", "den", "est", "fin", "fra",
        "ger", "gre", "hun", "irl", "isl", "ita", "lva", "ltu", "lux", "mlt",
        "ned", "nor", "pol", "por", "rou", "svk", "svn", "esp", "swe"};
    constexpr int kOfAge = 18;
    if (hero.player.ageYears >= kOfAge) return true;
    const std::string from = CurrentCountryId(hero);
    return from == to.id || to.id == hero.career.countryId ||
           (Contains(kArea, from) && Contains(kArea, to.id));
}

bool ClubOpenToPlayer(const HeroMarket& hero, const std::string& clubId) {
    const CountryDef* country = hero.world.CountryOfClub(clubId);
    if (!country) return true;
    if (!MinorMayMove(hero, *country)) return false;
    if (country->id == hero.career.countryId) return true;
    const int gate = ForeignReputationGate(country, hero.career, hero.config);
    return static_cast<float>(hero.player.reputation) >=
           ForeignScale(hero.origin) * static_cast<float>(gate);
}

// ---- Who would have him ----

Suitors Candidates(const HeroMarket& hero, const std::function<bool(const Suitor&)>& accepts) {
    Suitors found;
    for (const LeagueState& division : hero.world.world->divisions)
        for (const std::string& clubId : division.clubIds) {
            if (LoanContractService::IsHisClub(hero.career, clubId)) continue;
            Suitor suitor{clubId, hero.world.Strength(clubId)};
            if (accepts(suitor)) found.push_back(std::move(suitor));
        }
    return found;
}

void StrongestFirst(Suitors& suitors) {
    std::stable_sort(suitors.begin(), suitors.end(), [](const Suitor& one, const Suitor& other) {
        return one.strength > other.strength;
    });
}

std::string CurrentCountryId(const HeroMarket& hero) {
    const CountryDef* country = hero.world.CountryOfClub(hero.career.clubId);
    return country ? country->id : hero.career.countryId;
}

bool IsForeign(const HeroMarket& hero, const std::string& clubId) {
    const CountryDef* country = hero.world.CountryOfClub(clubId);
    return !country || country->id != CurrentCountryId(hero);
}

Suitors PickWithForeign(const HeroMarket& hero, const Suitors& ordered, int take) {
    const auto isForeign = [&](const Suitor& suitor) { return IsForeign(hero, suitor.clubId); };
    const size_t count = std::min(ordered.size(), static_cast<size_t>(std::max(0, take)));
    Suitors picked(ordered.begin(), ordered.begin() + static_cast<std::ptrdiff_t>(count));
    if (picked.empty() || std::any_of(picked.begin(), picked.end(), isForeign)) return picked;
    const auto foreign = std::find_if(ordered.begin(), ordered.end(), isForeign);
    if (foreign != ordered.end()) picked.back() = *foreign;
    return picked;
}

void DropForeignPayCuts(const HeroMarket& hero, std::vector<ContractOffer>& offers, bool keepOne) {
    const auto isPayCut = [&](const ContractOffer& offer) {
        return !offer.isRenewal && !offer.isLoan && offer.wagePerWeek < hero.career.wagePerWeek &&
               IsForeign(hero, offer.clubId);
    };
    if (keepOne && std::all_of(offers.begin(), offers.end(), isPayCut)) return;
    std::erase_if(offers, isPayCut);
}

}  // namespace TransferService
