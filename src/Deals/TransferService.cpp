#include "Deals/TransferService.h"

#include <algorithm>
#include <optional>

#include "Data/BalanceConfig.h"
#include "Deals/DemandService.h"
#include "Deals/Suitors.h"
#include "Hero/HeroLevel.h"
#include "Hero/SquadService.h"
#include "Honours/ChallengeService.h"
#include "Platform/Hash.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace TransferService {

// ---- Whether his own club wants him further ----

bool KeyPlayer(const HeroMarket& hero) {
    const CareerState& career = hero.career;
    const BalanceConfig& config = hero.config;
    const CareerTotals& season = hero.player.seasonTotals;
    if (!career.rival.Exists()) return true;
    if (career.starterGuaranteeWeeksLeft <= 0 &&
        OutlookAt(hero, career.clubId) != SquadService::Outlook::Starter)
        return false;
    return season.matches >= std::max(1, config.seasonMinMatches) &&
           season.AverageRating() >=
               SquadService::RatingPivot(config.reputationRatingPivot, hero.position);
}

// A number in [0, 1) that belongs to the season, the club and the name for ever.
static float Roll(int season, const std::string& clubId, const std::string& name) {
    const uint32_t hash = Hash::Fnv1a(std::to_string(season) + "|" + clubId + "|" + name);
    const uint32_t mixed = (hash ^ (hash >> 13)) * 0x5BD1E995u;
    return static_cast<float>((mixed & 0xFFFFFFu) ^ (mixed >> 15)) / 16777216.0f;
}

bool ClubWillRenew(const HeroMarket& hero) {
    const CareerState& career = hero.career;
    // Without his club his challenge would be lost, and he would have had no say in it.
    if (ChallengeService::BreaksOnMoveNow(career, "", false)) return true;
    if (DemandService::BlocksRenewal(career)) return false;
    if (KeyPlayer(hero)) return true;
    return hero.player.ageYears < hero.config.renewalVeteranAge &&
           Roll(career.season, career.clubId, hero.player.lastName) <
               hero.config.renewalOtherChance;
}

// ---- The turn of a season ----

namespace {

class SeasonTurn {
public:
    explicit SeasonTurn(const HeroMarket& hero)
        : hero(hero), ovr(SquadService::Ovr(hero.player, hero.position)) {}

    Suitors Bidders() const {
        const float most =
            std::min(StretchCeiling(hero), Appeal(hero.player, hero.position, hero.config) +
                                               hero.config.transferInterestSlack);
        Suitors candidates = Candidates(hero, [&](const Suitor& suitor) {
            return suitor.strength <= most && ClubOpenToPlayer(hero, suitor.clubId);
        });
        StrongestFirst(candidates);
        Suitors picked = PickWithForeign(hero, candidates, hero.config.maxRivalOffers);
        EnsureFitClub(picked, candidates);
        AddThoseWhoGaveTheirWord(picked);
        return picked;
    }

    bool Fits(const std::string& clubId) const {
        return FitsPlayer(hero.world.Strength(clubId), ovr, hero.config);
    }

private:
    bool Fits(const Suitor& suitor) const { return FitsPlayer(suitor.strength, ovr, hero.config); }

    // One of them is a club where he could play: the weakest of the others makes room.
    void EnsureFitClub(Suitors& picked, const Suitors& candidates) const {
        const auto fits = [&](const Suitor& suitor) { return Fits(suitor); };
        if (std::any_of(picked.begin(), picked.end(), fits)) return;
        const auto fitting = std::find_if(candidates.begin(), candidates.end(), fits);
        if (fitting == candidates.end()) return;
        const auto foreign = std::find_if(picked.begin(), picked.end(), [&](const Suitor& suitor) {
            return IsForeign(hero, suitor.clubId);
        });
        auto weakest = picked.end();
        for (auto suitor = picked.begin(); suitor != picked.end(); ++suitor)
            if (suitor != foreign &&
                (weakest == picked.end() || suitor->strength < weakest->strength))
                weakest = suitor;
        if (weakest != picked.end()) *weakest = *fitting;
    }

    // Whoever has agreed to take him doesn't come too late.
    void AddThoseWhoGaveTheirWord(Suitors& picked) const {
        for (const ClubInterest& interest : hero.career.interest) {
            const bool known = std::any_of(picked.begin(), picked.end(), [&](const Suitor& suitor) {
                return suitor.clubId == interest.clubId;
            });
            if (interest.agreedSeason > 0 && !known && ClubOpenToPlayer(hero, interest.clubId))
                picked.push_back({interest.clubId, hero.world.Strength(interest.clubId)});
        }
    }

    const HeroMarket& hero;
    int ovr;
};

}  // namespace

// Where he could play, if a better wage elsewhere has driven all such clubs out.
static void KeepFitClub(std::vector<ContractOffer>& offers,
                        const std::optional<ContractOffer>& fitting, const SeasonTurn& turn) {
    if (fitting && std::none_of(offers.begin(), offers.end(), [&](const ContractOffer& offer) {
            return turn.Fits(offer.clubId);
        }))
        offers.push_back(*fitting);
}

std::vector<ContractOffer> GenerateOffers(const HeroMarket& hero) {
    const SeasonTurn turn(hero);
    std::vector<ContractOffer> offers;
    std::optional<ContractOffer> fitting;
    if (ClubWillRenew(hero)) offers.push_back(RenewalOffer(hero));
    for (const Suitor& suitor : turn.Bidders()) {
        offers.push_back(BuildClubOffer(hero, suitor.clubId));
        if (!fitting && turn.Fits(suitor.clubId)) fitting = offers.back();
    }
    DropForeignPayCuts(hero, offers, true);
    KeepFitClub(offers, fitting, turn);
    if (offers.empty()) offers.push_back(RenewalOffer(hero));
    return offers;
}

int SeasonsOnSigning(int offered, bool secondHalf) {
    return std::max(1, offered) + secondHalf;
}

}  // namespace TransferService
