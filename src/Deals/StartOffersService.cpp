#include "Deals/StartOffersService.h"

#include <algorithm>
#include <tuple>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Data/NamePackService.h"
#include "Data/OriginDef.h"
#include "Data/WorldDef.h"
#include "Deals/WageService.h"
#include "Hero/OriginService.h"
#include "Hero/SquadService.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"

namespace StartOffersService {

namespace {

constexpr int kMaxOffers = 3, kOwnClubChoices = 4, kAmbitiousChoices = 4;
constexpr int kNearCeilingSlack = 2, kNearCeilingExtra = 2, kWeakestChoices = 4;

// ---- Which clubs come into question ----

struct Candidate {
    const ClubEntry* club;
    const LeagueDef* league;
    int tier;
    int overLimit;  // how far the man he would compete with is above the limit
};
using Candidates = std::vector<Candidate>;

bool Weaker(const Candidate& one, const Candidate& other) {
    return one.club->strength < other.club->strength;
}

class Search {
public:
    Search(const CountryDef& country, const Newcomer& newcomer, const BalanceConfig& config)
        : country(country), config(config) {
        const OriginDef* origin = newcomer.origin;
        offset = origin ? origin->rivalOffset : 0;
        limit = origin && origin->startOfferMaxRival > 0 ? origin->startOfferMaxRival
                                                         : config.startOfferMaxRival;
        const int lowest = country.Count() - 1;
        start = origin && origin->divisionFromTop >= 0 ? std::min(origin->divisionFromTop, lowest)
                                                       : lowest;
    }

    Candidates Find() const {
        Candidates found;
        for (int tier : {start, start - 1})
            Add(found, tier, [](int over) { return over <= 0; });
        for (int tier = start + 1; found.empty() && tier < country.Count(); ++tier)
            Add(found, tier, [](int over) { return over <= 0; });
        if (found.empty())
            found = CollectWeakestFew();
        else if (found.size() <= kMaxOffers)
            AddNearCeiling(found);
        std::stable_sort(found.begin(), found.end(), Weaker);
        return found;
    }

private:
    template <class Fits>
    void Add(Candidates& found, int tier, Fits fits) const {
        if (tier < 0) return;
        const LeagueDef& league = country.divisions[static_cast<size_t>(tier)];
        for (const ClubEntry& club : league.clubs) {
            const int over = SquadService::RivalCeiling(club.strength, config, offset) - limit;
            if (fits(over)) found.push_back({&club, &league, tier, over});
        }
    }

    void AddNearCeiling(Candidates& found) const {
        Candidates near;
        for (int tier : {start, start - 1})
            Add(near, tier, [](int over) { return over > 0 && over <= kNearCeilingSlack; });
        std::stable_sort(near.begin(), near.end(),
                         [](const Candidate& one, const Candidate& other) {
                             return std::tie(one.overLimit, one.club->strength) <
                                    std::tie(other.overLimit, other.club->strength);
                         });
        near.resize(std::min<size_t>(near.size(), kNearCeilingExtra));
        found.insert(found.end(), near.begin(), near.end());
    }

    Candidates CollectWeakestFew() const {
        Candidates all;
        Add(all, country.Count() - 1, [](int) { return true; });
        std::stable_sort(all.begin(), all.end(), Weaker);
        size_t taken = 0;
        while (taken < all.size() && taken < kWeakestChoices &&
               all[taken].club->strength <= all[0].club->strength + 2)
            ++taken;
        all.resize(taken);
        return all;
    }

    const CountryDef& country;
    const BalanceConfig& config;
    int offset, limit, start;
};

bool StartsInEleven(float strength, const Newcomer& newcomer, const BalanceConfig& config) {
    const int offset = newcomer.origin ? newcomer.origin->rivalOffset : 0;
    return SquadService::RivalCeiling(strength, config, offset) - newcomer.ovr <=
           config.startOfferEasyGap;
}

// ---- Which of them make an offer: places in the list, the weakest club at 0 ----

class Choice {
public:
    Choice(const Candidates& candidates, const Newcomer& newcomer, const BalanceConfig& config,
           Random& random)
        : candidates(candidates), newcomer(newcomer), config(config), random(random) {
        const OriginDef* origin = newcomer.origin;
        last = static_cast<int>(candidates.size()) - 1;
        count = std::min(
            {last + 1, kMaxOffers, origin ? std::max(1, origin->startOfferCount) : kMaxOffers});
        centre = RoundToInt((origin ? std::clamp(origin->clubStrength, 0.0f, 1.0f) : 0) *
                            static_cast<float>(last));
        const float spread = origin ? std::max(0.0f, origin->startOfferSpread) : 1;
        const int half = std::max(1, RoundToInt(spread * static_cast<float>(last) * 0.5f));
        low = std::clamp(centre - half, 0, last);
        high = std::clamp(centre + half, 0, last);
        while (high - low + 1 < count) {
            if (low > 0) --low;
            if (high - low + 1 < count && high < last) ++high;
        }
    }

    std::vector<int> Take() {
        if (newcomer.origin && newcomer.origin->startOfferOwnClub) TakeOwnClub();
        for (int band = 0; band < count && static_cast<int>(taken.size()) < count; ++band)
            TakeFrom(band);
        if (taken.size() > 2) AddAmbitiousOffer();
        std::sort(taken.begin(), taken.end());
        return taken;
    }
    int OwnClub() const { return own; }

private:
    void TakeOwnClub() {
        const int choices = std::min(high - low + 1, kOwnClubChoices);
        const int first = std::clamp(centre - choices / 2, low, std::max(low, high - choices + 1));
        own = first + random.Next(choices);
        taken.push_back(own);
    }

    int BandStart(int band) const {
        return RoundToInt(static_cast<float>(low) +
                          static_cast<float>((high + 1 - low) * band) / static_cast<float>(count));
    }

    void TakeFrom(int band) {
        const int first = count == 1 ? low : BandStart(band);
        const int end = count == 1 ? low : std::clamp(BandStart(band + 1) - 1, first, high);
        if (own >= first && own <= end) return;
        int place = first + (count == 1 ? 0 : random.Next(end - first + 1));
        while (place < high && Contains(taken, place))
            ++place;
        while (place > low && Contains(taken, place))
            --place;
        if (!Contains(taken, place)) taken.push_back(place);
    }

    bool Starts(int place) const {
        return StartsInEleven(candidates[static_cast<size_t>(place)].club->strength, newcomer,
                              config);
    }

    // Where every club would play him at once, the strongest gives way to one that won't.
    void AddAmbitiousOffer() {
        if (!std::all_of(taken.begin(), taken.end(), [&](int place) { return Starts(place); }))
            return;
        std::vector<int> ambitious;
        for (int place = 0; place <= last && ambitious.size() < kAmbitiousChoices; ++place)
            if (!Contains(taken, place) && !Starts(place)) ambitious.push_back(place);
        if (ambitious.empty()) return;
        auto strongest = taken.end();
        for (auto place = taken.begin(); place != taken.end(); ++place)
            if (*place != own && (strongest == taken.end() || *place > *strongest))
                strongest = place;
        *strongest = random.OneOf(ambitious);
    }

    const Candidates& candidates;
    const Newcomer& newcomer;
    const BalanceConfig& config;
    Random& random;
    int last, count, centre, low, high, own = -1;
    std::vector<int> taken;
};

// ---- What they offer ----

std::string PriceLine(float strength, const Newcomer& newcomer, const BalanceConfig& config) {
    const int offset = newcomer.origin ? newcomer.origin->rivalOffset : 0;
    const int gap = SquadService::RivalCeiling(strength, config, offset) - newcomer.ovr;
    return L::T(gap <= config.startOfferEasyGap ? "Ты сразу в основе"
                : gap <= config.startOfferHardGap ? "Возможно, придётся подождать своей очереди"
                                                  : "Возьмут на вырост — год на скамье");
}

float DivisionShare(const ClubEntry& club, const LeagueDef& league) {
    if (league.clubs.size() < 2) return 0.5f;
    const auto stronger =
        std::count_if(league.clubs.begin(), league.clubs.end(),
                      [&](const ClubEntry& other) { return other.strength > club.strength; });
    return static_cast<float>(stronger) / static_cast<float>(league.clubs.size() - 1);
}

Offer Make(const Candidate& candidate, const Newcomer& newcomer, const BalanceConfig& config,
           bool ownClub, float wealth) {
    const ClubEntry& club = *candidate.club;
    const OriginDef* origin = newcomer.origin;
    const int64_t wage = WageService::Weekly(
        club.strength, {0, WageService::Prime(config.wagePrimeStartAge, 0, config), wealth},
        config);
    Offer offer;
    offer.clubId = club.id;
    offer.clubName =
        NamePackService::Resolve(club.id, club.clubName.empty() ? club.id : club.clubName);
    offer.divisionName =
        NamePackService::Resolve(candidate.league->id, candidate.league->displayName);
    offer.divisionIndex = candidate.tier;
    offer.clubStrength = club.strength;
    offer.divisionShare = DivisionShare(club, *candidate.league);
    offer.wagePerWeek = OriginService::EarlyWage(origin, 0, wage, 0);
    offer.goalBonus = std::max(1, RoundToInt(static_cast<float>(wage) / config.goalBonusDivisor));
    if (origin && (!origin->startOfferOwnClub || ownClub))
        offer.starterGuaranteeWeeks = origin->starterGuaranteeWeeks;
    offer.ownClub = ownClub;
    offer.priceLine = PriceLine(club.strength, newcomer, config);
    offer.startsInEleven = StartsInEleven(club.strength, newcomer, config);
    return offer;
}

// The strongest of the clubs pays more a week, the weakest more for goals.
void ApplyTerms(Offer& offer, float rank, const BalanceConfig& config, Random& random) {
    const float strong = std::max(1.0f, config.startOfferStrongWageFactor);
    const float weak = std::max(1.0f, config.startOfferWeakGoalBonusFactor);
    offer.wagePerWeek = WageService::Round(RoundToInt64(
        static_cast<double>((1 + (strong - 1) * rank) * static_cast<float>(offer.wagePerWeek))));
    const float goals = (weak + (1 - weak) * rank) * static_cast<float>(offer.goalBonus);
    offer.goalBonus = std::max(1, 25 * RoundToInt(goals / 25));
    offer.contractSeasons = std::max(1, config.startContractSeasons);
    if (rank >= 0.99f) ++offer.contractSeasons;
    if (rank <= 0.01f && random.Next(2) == 0)
        offer.contractSeasons = std::max(1, offer.contractSeasons - 1);
}

}  // namespace

std::vector<Offer> Build(const WorldDef& world, const std::string& countryId,
                         const Newcomer& newcomer, const BalanceConfig& config, Random& random) {
    const CountryDef* country = world.FindCountry(countryId);
    if (!country) country = world.Country(0);
    if (!country || !country->HasLeagues()) return {};
    const Candidates candidates = Search(*country, newcomer, config).Find();
    if (candidates.empty()) return {};
    Choice choice(candidates, newcomer, config, random);
    const std::vector<int> places = choice.Take();
    std::vector<Offer> offers;
    for (size_t i = 0; i < places.size(); ++i) {
        offers.push_back(Make(candidates[static_cast<size_t>(places[i])], newcomer, config,
                              places[i] == choice.OwnClub(), WageService::Wealth(country, config)));
        const float rank = places.size() < 2
                               ? 0.5f
                               : static_cast<float>(i) / static_cast<float>(places.size() - 1);
        ApplyTerms(offers.back(), rank, config, random);
    }
    return offers;
}

Offer Single(const WorldDef& world, const std::string& clubId, const Newcomer& newcomer,
             const BalanceConfig& config) {
    const CountryDef* country = world.CountryOfClub(clubId);
    const ClubEntry* club = world.TryGetClub(clubId);
    if (!country || !club) return {};
    const int tier = country->TierOfClub(clubId);
    if (tier < 0) return {};
    Offer offer = Make({club, country->Division(tier), tier, 0}, newcomer, config, true,
                       WageService::Wealth(country, config));
    offer.contractSeasons = std::max(1, config.startContractSeasons);
    return offer;
}

}  // namespace StartOffersService
