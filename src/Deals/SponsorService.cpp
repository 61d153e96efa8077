#include "Deals/SponsorService.h"

#include <algorithm>
#include <array>
#include <utility>

#include "Context/GameCalendar.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Data/PositionDef.h"
#include "Deals/MarketerBriefService.h"
#include "Deals/MarketerService.h"
#include "Deals/PeopleResults.h"
#include "Deals/SponsorEffects.h"
#include "Deals/SponsorTerms.h"
#include "Hero/HeroLevel.h"
#include "Hero/OriginService.h"
#include "Hero/ReputationService.h"
#include "Hero/TrustService.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace SponsorService {

// ---- Deals ----

const SponsorDef* Find(const std::vector<SponsorDef>& pool, const std::string& id) {
    return FindById(pool, id);
}

const SponsorContract* ContractIn(const PlayerState& player, const std::vector<SponsorDef>& pool,
                                  SponsorCategory category) {
    return FirstOf(player.sponsors, [&](const SponsorContract& deal) {
        const SponsorDef* brand = Find(pool, deal.sponsorId);
        return brand && brand->category == category;
    });
}

std::string CategoryName(SponsorCategory category) {
    static constexpr const char* kNames[] = {"Экипировка", "Напитки и питание", "Техника",
                                             "Деньги"};
    return L::C("бренд", kNames[static_cast<size_t>(category)]);
}

// ---- Who would have him ----

bool Fits(const SponsorDef& brand, const PositionDef* position) {
    static constexpr std::array<std::string_view, 5> kScorers = {"st", "lw", "rw", "attacking_mid",
                                                                 "cm"};
    static constexpr std::array<std::string_view, 4> kDefenders = {"cb", "lb", "rb",
                                                                   "defensive_mid"};
    static constexpr std::array<std::string_view, 5> kPlaymakers = {"attacking_mid", "cm",
                                                                    "defensive_mid", "lb", "rb"};
    if (!position) return true;
    switch (brand.fit) {
        case SponsorFit::Scorers:
            return Contains(kScorers, position->id);
        case SponsorFit::Defenders:
            return Contains(kDefenders, position->id);
        case SponsorFit::Playmakers:
            return Contains(kPlaymakers, position->id);
        case SponsorFit::Everyone:
            break;
    }
    return true;
}

static int Reputation(const BrandMarket& hero) {
    return OriginService::SponsorReputation(hero.origin, hero.player) +
           MarketerService::ReputationCut(hero.career);
}

static int TierByOvr(const BrandMarket& hero) {
    constexpr std::array<int, 3> kOvrOfTier = {60, 70, 80};  // of the second and those above
    const int ovr = SquadService::Ovr(hero.player, hero.position);
    return 1 + static_cast<int>(std::count_if(kOvrOfTier.begin(), kOvrOfTier.end(),
                                              [ovr](int needed) { return ovr >= needed; }));
}

int BestTier(const BrandMarket& hero) {
    const int most = TierByOvr(hero), reputation = Reputation(hero);
    int best = 1;
    for (const SponsorDef& brand : hero.pool)
        if (brand.tier <= most && brand.minReputation <= reputation && Fits(brand, hero.position))
            best = std::max(best, brand.tier);
    return best;
}
// The best brands come only through a marketer who knows them.
static int ReachableTier(const BrandMarket& hero) {
    const int best = BestTier(hero);
    return MarketerService::ReachesTop(hero.career) ? best : std::max(1, best - 1);
}
bool DoorWouldClose(const BrandMarket& hero) {
    return ReachableTier(hero) > 1;
}

// ---- Who writes ----

static bool DeclinedThisSeason(const CareerState& career, const std::string& brandId) {
    return career.declinedSponsorsSeason == career.season &&
           Contains(career.declinedSponsors, brandId);
}

static bool WouldHaveHim(const BrandMarket& hero, const SponsorDef& brand, int reach) {
    return brand.tier >= reach - 1 && brand.tier <= reach &&
           brand.minReputation <= Reputation(hero) && Fits(brand, hero.position) &&
           WorksAt(brand, hero.clubStrength);
}

bool KeepsBiggerOut(const BrandMarket& hero, const SponsorDef& held) {
    const int reach = ReachableTier(hero);
    return std::any_of(hero.pool.begin(), hero.pool.end(), [&](const SponsorDef& brand) {
        return brand.category == held.category && brand.tier > held.tier &&
               WouldHaveHim(hero, brand, reach);
    });
}

static std::vector<const SponsorDef*> Candidates(const BrandMarket& hero, bool doorClosed) {
    const int reach = ReachableTier(hero);
    std::vector<const SponsorDef*> brands;
    for (const SponsorDef& brand : hero.pool) {
        const bool keepsAway = doorClosed && !brand.scandalous && brand.tier >= reach;
        if (!keepsAway && WouldHaveHim(hero, brand, reach) &&
            !ContractIn(hero.player, hero.pool, brand.category) &&
            !DeclinedThisSeason(hero.career, brand.id))
            brands.push_back(&brand);
    }
    return brands;
}

const SponsorDef* Pick(const BrandMarket& hero, Random& random) {
    const CareerState& career = hero.career;
    const bool doorClosed = DoorWouldClose(hero) && career.weeksLived < career.dirtyDoorWeek;
    std::vector<const SponsorDef*> brands = Candidates(hero, doorClosed);
    if (brands.empty() && doorClosed) brands = Candidates(hero, false);
    if (brands.empty()) return nullptr;
    if (MarketerBriefService::Filters(career) &&
        random.Happens(static_cast<double>(MarketerBriefService::HoldShare(career, hero.config)))) {
        std::vector<const SponsorDef*> wanted;
        for (const SponsorDef* brand : brands)
            if (MarketerBriefService::Matches(career, *brand)) wanted.push_back(brand);
        if (!wanted.empty()) brands = std::move(wanted);
    }
    const SponsorDef* first = random.OneOf(brands);
    const MarketerBriefPriority priority = career.marketerBrief.priority;
    if (!career.marketer || priority == MarketerBriefPriority::None || brands.size() < 2)
        return first;
    const SponsorDef* second = random.OneOf(brands);
    return MarketerBriefService::Score(priority, *second) >
                   MarketerBriefService::Score(priority, *first)
               ? second
               : first;
}

void RememberDecline(CareerState& career, const std::string& brandId) {
    if (career.declinedSponsorsSeason != career.season) career.declinedSponsors.clear();
    career.declinedSponsorsSeason = career.season;
    if (!Contains(career.declinedSponsors, brandId)) career.declinedSponsors.push_back(brandId);
}

// ---- Signing ----

std::vector<const SponsorDef*> ReleaseCandidates(const BrandMarket& hero, const SponsorDef& brand) {
    std::vector<const SponsorDef*> held;
    if (brand.tier < WorldTier) return held;
    for (const SponsorContract& deal : hero.player.sponsors) {
        const SponsorDef* other = Find(hero.pool, deal.sponsorId);
        if (other && other != &brand && other->tier >= WorldTier) held.push_back(other);
    }
    if (static_cast<int>(held.size()) < MostWorldBrands) held.clear();
    return held;
}

int Years(const SponsorDef& brand, const CareerState& career) {
    return std::max(1, brand.seasons + MarketerService::SeasonsBonus(career));
}

static void RemoveDeal(PlayerState& player, const std::string& brandId) {
    player.sponsors.RemoveIf(
        [&](const SponsorContract& deal) { return deal.sponsorId == brandId; });
}

SponsorContract Offered(const BrandMarket& hero, const SponsorDef& brand, int today) {
    SponsorContract deal;
    deal.sponsorId = brand.id;
    deal.signedSeason = hero.career.season;
    deal.endDay = GameCalendar::YearsLater(today, Years(brand, hero.career));
    deal.yearStartDay = today;
    deal.yearBase = hero.player.totals;
    deal.feeMultiplier = MarketerService::FeeMultiplier(hero.career);
    deal.bonusMultiplier = MarketerService::BonusMultiplier(hero.career);
    deal.signedFee = PlayerWeeklyFee(brand, deal, hero.origin);
    return deal;
}

std::string Sign(const BrandMarket& hero, const SponsorDef& brand, int today,
                 const std::string& releasedId) {
    if (ContractIn(hero.player, hero.pool, brand.category)) return {};
    const std::vector<const SponsorDef*> candidates = ReleaseCandidates(hero, brand);
    const SponsorDef* released = nullptr;
    for (const SponsorDef* candidate : candidates)
        if (candidate->id == releasedId) released = candidate;
    if (!candidates.empty() && !released) return {};
    if (released) RemoveDeal(hero.player, released->id);

    PeopleResults::Record(hero.career, PeopleRole::Marketer, {.deals = 1});
    hero.player.sponsors.push_back(Offered(hero, brand, today));
    ReputationService::Add(hero.player, brand.reputationOnSign);
    SponsorEffects::OnSign(brand, hero.career, hero.config);
    const int64_t net = hero.pay(brand.signingBonus);
    hero.player.money += net;

    std::string line = L::F("Контракт с «{0}» подписан.", brand.brandName);
    if (brand.signingBonus > 0)
        line += " " + L::F("Бонус за подпись: {0} на руки.", Money::Format(net));
    if (brand.demand != SponsorDemand::None)
        line += " " + L::F("Условие: {0}.", SponsorYear::DemandText(brand, hero.position, nullptr));
    if (released)
        line += " " + L::F(
                          "Контракт с «{0}» расторгнут: мировых брендов у тебя может быть только "
                          "{1}.",
                          released->brandName, MostWorldBrands);
    return line;
}

bool TryBreak(const BrandMarket& hero, const std::string& brandId) {
    const SponsorDef* brand = Find(hero.pool, brandId);
    const auto isIt = [&](const SponsorContract& deal) { return deal.sponsorId == brandId; };
    if (!brand || !FirstOf(hero.player.sponsors, isIt) || hero.player.money < brand->BreakFee())
        return false;
    RemoveDeal(hero.player, brandId);
    hero.player.money -= brand->BreakFee();
    return true;
}

// ---- Renewals ----

bool OffersRenewal(const BrandMarket& hero, const SponsorDef& brand, const SponsorContract& deal,
                   int today) {
    constexpr int kLeadDays = 56;
    return today < deal.endDay && deal.endDay - today <= kLeadDays && !deal.renewalOffered &&
           deal.missedSeasons < 1 && Reputation(hero) >= brand.minReputation &&
           TierByOvr(hero) >= brand.tier && WorksAt(brand, hero.clubStrength);
}

SponsorContract Renewed(const BrandMarket& hero, const SponsorDef& brand,
                        const SponsorContract& deal) {
    constexpr float kOutgrown = 1.25f, kLevel = 1.1f, kFallen = 0.85f;
    constexpr float kLeastFee = 0.5f, kMostFee = 2.5f;
    const int best = BestTier(hero);
    SponsorContract next = deal;
    const float step = brand.tier < best ? kOutgrown : brand.tier == best ? kLevel : kFallen;
    next.feeMultiplier =
        std::clamp(deal.feeMultiplier * step * MarketerService::FeeMultiplier(hero.career),
                   kLeastFee, kMostFee);
    next.bonusMultiplier = MarketerService::BonusMultiplier(hero.career);
    next.demandSteps += std::exchange(next.nextDemandSteps, 0);
    if (brand.demand != SponsorDemand::None) next.demandSteps += brand.tier > best ? -1 : 1;
    next.endDay = GameCalendar::YearsLater(deal.endDay, Years(brand, hero.career));
    next.missedSeasons = 0;
    next.renewalOffered = false;
    next.signedFee = PlayerWeeklyFee(brand, next, hero.origin);
    return next;
}

std::string Renew(const BrandMarket& hero, const SponsorDef& brand, SponsorContract& deal) {
    const int64_t before = PlayerWeeklyFee(brand, deal, hero.origin);
    const int steps = deal.demandSteps;
    deal = Renewed(hero, brand, deal);
    PeopleResults::Record(hero.career, PeopleRole::Marketer, {.deals = 1});
    const int64_t now = PlayerWeeklyFee(brand, deal, hero.origin);
    std::string line = L::F("Контракт с «{0}» продлён ещё на {1} — до {2}.", brand.brandName,
                            Plural::Years(Years(brand, hero.career)), EndText(deal));
    line += " " + L::F(now > before   ? "Оплата поднята: {0}."
                       : now < before ? "Оплата урезана: {0}."
                                      : "Оплата прежняя: {0}.",
                       Money::PerWeek(now));
    if (brand.demand != SponsorDemand::None)
        line += " " + L::F("Условие: {0}.", SponsorYear::DemandText(brand, hero.position, &deal));
    // The year that still runs is judged by what he has signed for it.
    deal.nextDemandSteps = deal.demandSteps - steps;
    deal.demandSteps = steps;
    return line;
}

std::string EndText(const SponsorContract& deal) {
    return deal.endDay < 1 ? "" : SeasonDate::Of(GameCalendar::FromDay(deal.endDay)).Long();
}

}  // namespace SponsorService
