// The hero in a transfer window.
#include <algorithm>

#include "Context/GameCalendar.h"
#include "Context/HisClub.h"
#include "Context/LeagueIds.h"
#include "Data/BalanceConfig.h"
#include "Deals/InterestService.h"
#include "Deals/Suitors.h"
#include "Deals/TransferFeeService.h"
#include "Deals/TransferService.h"
#include "Hero/HeroLevel.h"
#include "Hero/SquadService.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "Records/World.h"
#include "World/PlayerValueService.h"

namespace TransferService {

constexpr int kYoung = 23;  // the oldest whom clubs lend without being asked

// ---- Whether he is needed ----

// What he is worth to his team when nobody is tired. A place that is held for him is his.
static SquadRole RoleByMerit(const HeroMarket& hero) {
    const CareerState& career = hero.career;
    const RivalState& rival = career.rival;
    if (!rival.Exists() && rival.vacantWeeksLeft > 0) return SquadRole::Starter;
    if (!rival.Exists() || !hero.position) return career.squadRole;
    return SquadService::RoleByCompetition(hero.player, career, hero.position, hero.config,
                                           hero.origin);
}

bool LoanWindowFor(const HeroMarket& hero) {
    return hero.career.loanApproved ||
           (hero.player.ageYears <= kYoung && RoleByMerit(hero) != SquadRole::Starter);
}

bool ClubListsUnwanted(const HeroMarket& hero) {
    const CareerState& career = hero.career;
    const bool settled = career.transferListed || career.loanApproved ||
                         LoanContractService::LeavesInSummer(career) || HasMoved(career);
    return !settled && hero.player.ageYears > kYoung && RoleByMerit(hero) == SquadRole::Bench;
}

void DropNewSigningLoans(std::vector<ContractOffer>& offers, const CareerState& career,
                         bool firstSummer) {
    const bool justCame = firstSummer || HasMoved(career);
    if (career.loanApproved || !justCame) return;
    std::erase_if(offers, [](const ContractOffer& offer) { return offer.isLoan; });
}

// ---- Direct rivals ----

// All zones of a league fight for one title.
static std::vector<std::string> TitleFavourites(const WorldContext& world,
                                                const std::string& leagueId) {
    constexpr size_t kFavourites = 3;
    const std::string base = SeasonService::BaseLeagueId(leagueId);
    std::vector<std::string> clubs;
    for (const LeagueState& division : world.world->divisions)
        if (SeasonService::BaseLeagueId(division.leagueId) == base)
            clubs.insert(clubs.end(), division.clubIds.begin(), division.clubIds.end());
    std::sort(clubs.begin(), clubs.end());
    clubs = world.StrongestFirst(std::move(clubs));
    clubs.resize(std::min(clubs.size(), kFavourites));
    return clubs;
}

static std::vector<std::string> DirectRivalsOf(const WorldContext& world,
                                               const std::string& clubId) {
    const LeagueState* division = world.DivisionOfClub(clubId);
    if (!division) return {};
    std::vector<std::string> favourites = TitleFavourites(world, division->leagueId);
    if (std::erase(favourites, clubId) == 0) return {};
    return favourites;
}

bool IsDirectRival(const WorldContext& world, const std::string& clubId,
                   const std::string& otherId) {
    return Contains(DirectRivalsOf(world, clubId), otherId);
}

// ---- What comes in ----

// Where he would play: weaker clubs, those of the country first. Nobody strengthens a direct rival.
static Suitors ClubsWithAPlace(const HeroMarket& hero, float score) {
    const BalanceConfig& config = hero.config;
    const float ceiling = score + config.rivalStrengthOffset - config.loanStepDown;
    Suitors clubs = Candidates(hero, [&](const Suitor& suitor) {
        return suitor.strength <= ceiling && ClubOpenToPlayer(hero, suitor.clubId);
    });
    StrongestFirst(clubs);
    std::stable_partition(clubs.begin(), clubs.end(),
                          [&](const Suitor& suitor) { return !IsForeign(hero, suitor.clubId); });
    const std::vector<std::string> rivals = DirectRivalsOf(hero.world, hero.career.clubId);
    const auto isRival = [&](const Suitor& suitor) { return Contains(rivals, suitor.clubId); };
    if (!std::all_of(clubs.begin(), clubs.end(), isRival)) std::erase_if(clubs, isRival);
    return clubs;
}

static void KeepFirst(Suitors& clubs, int most) {
    clubs.resize(std::min(clubs.size(), static_cast<size_t>(std::max(0, most))));
}

std::vector<ContractOffer> LoanOffers(const HeroMarket& hero,
                                      const std::vector<ContractOffer>& others) {
    if (LoanContractService::OnLoan(hero.career) || !LoanWindowFor(hero)) return {};
    Suitors clubs = ClubsWithAPlace(
        hero, SquadService::PlayerScore(hero.player, nullptr, hero.position, hero.config));
    std::erase_if(clubs, [&](const Suitor& club) {
        return FirstOf(others, [&](const auto& offer) { return offer.clubId == club.clubId; });
    });
    KeepFirst(clubs, hero.config.maxLoanOffers);
    std::vector<ContractOffer> offers;
    for (const Suitor& club : clubs)
        offers.push_back(BuildLoanOffer(hero, club.clubId));
    return offers;
}

// Else a man who has lost his place would be sold on and on, and no career would end before forty.
bool FindsBuyerFor(const PlayerState& player) {
    constexpr int kOldest = 35;
    return player.ageYears <= kOldest;
}

static bool MayBeSold(const CareerState& career) {
    return !LoanContractService::OnLoan(career) && !HasMoved(career);
}

static std::vector<ContractOffer> Bids(const HeroMarket& hero, const Suitors& clubs) {
    std::vector<ContractOffer> offers;
    for (const Suitor& club : clubs)
        offers.push_back(BuildClubOffer(hero, club.clubId));
    return offers;
}

// Whoever follows him has made up its mind already, and whom he turned down stays away. The others
// are no step up: to ask is no better than to be followed.
std::vector<ContractOffer> OffersToListed(const HeroMarket& hero) {
    const CareerState& career = hero.career;
    if (!career.transferListed || !MayBeSold(career) || !FindsBuyerFor(hero.player)) return {};
    const TransferFeeService::Sale sale{
        PlayerValueService::Value(hero.player, hero.position, hero.config, hero.origin),
        career.contractSeasonsLeft, career.releaseFee, career.clubId};
    Suitors clubs =
        ClubsWithAPlace(hero, SquadService::MarketScore(hero.player, hero.position, hero.config));
    std::erase_if(clubs, [&](const Suitor& club) {
        return InterestService::Find(career, club.clubId) ||
               InterestService::HasTurnedDown(career, club.clubId) ||
               !TransferFeeService::CanPay(club.clubId, club.strength, sale, *hero.world.world,
                                           hero.config);
    });
    KeepFirst(clubs, hero.config.maxWindowOffers);
    std::vector<ContractOffer> offers = Bids(hero, clubs);
    DropForeignPayCuts(hero, offers, true);
    return offers;
}

// Of the clubs that follow him, each makes up its mind by itself.
static Suitors Decided(const HeroMarket& hero, Random& random) {
    const float ceiling = StretchCeiling(hero);
    Suitors decided;
    for (const ClubInterest& interest : InterestService::Sorted(hero)) {
        Suitor suitor{interest.clubId, hero.world.Strength(interest.clubId)};
        if (suitor.strength > ceiling) continue;
        float chance = InterestService::OfferChance(interest, hero.career, false, hero.config);
        if (hero.career.transferListed)
            chance = std::max(chance, hero.config.transferListedOfferChance);
        if (random.NextDouble() <= static_cast<double>(chance) &&
            ClubOpenToPlayer(hero, suitor.clubId))
            decided.push_back(std::move(suitor));
    }
    return decided;
}

std::vector<ContractOffer> GenerateWindowOffers(const HeroMarket& hero, Random& random) {
    if (!hero.career.transferListed && LoanWindowFor(hero)) return LoanOffers(hero, {});
    if (!MayBeSold(hero.career)) return {};
    std::vector<ContractOffer> offers =
        Bids(hero, PickWithForeign(hero, Decided(hero, random), hero.config.maxWindowOffers));
    DropForeignPayCuts(hero, offers, false);
    return offers;
}

std::vector<std::string> CoachCallCandidates(const HeroMarket& hero) {
    constexpr float kStepDown = 3;
    const int ovr = SquadService::Ovr(hero.player, hero.position);
    const float least = hero.world.Strength(hero.career.clubId) - kStepDown;
    std::vector<std::string> clubs;
    for (Suitor& suitor : Candidates(hero, [&](const Suitor& candidate) {
             return candidate.strength >= least &&
                    FitsPlayer(candidate.strength, ovr, hero.config) &&
                    ClubOpenToPlayer(hero, candidate.clubId);
         }))
        clubs.push_back(std::move(suitor.clubId));
    return clubs;
}

bool PreContractOpen(const CareerState& career, Date today, bool offseason) {
    return !LoanContractService::LeavesInSummer(career) && career.contractSeasonsLeft == 1 &&
           GameCalendar::SecondHalfOfSeason(today, offseason);
}

}  // namespace TransferService
