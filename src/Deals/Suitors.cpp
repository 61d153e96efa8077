#include "Deals/Suitors.h"

#include <algorithm>

#include "Data/WorldDef.h"
#include "Deals/LoanContractService.h"
#include "Deals/TransferService.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "Records/World.h"

namespace TransferService {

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
