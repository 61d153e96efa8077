// What a season's end does to the money of clubs.
#include <algorithm>
#include <unordered_set>

#include "Context/WorldContext.h"
#include "Data/BalanceConfig.h"
#include "Data/WorldDef.h"
#include "Records/World.h"
#include "Season/LeagueService.h"
#include "Season/QualificationService.h"
#include "Season/SeasonService.h"
#include "World/ClubFinanceService.h"
#include "World/ClubFortuneService.h"

namespace ClubFinanceService {

using enum ClubFinanceLevel;
using Reason = ClubFinanceReason;

constexpr double DriftChance = 1.0 / 3;
constexpr double CrisisChance = 0.015;
constexpr double OwnerChance = 0.006;
constexpr int OwnerMinSeasons = 2, OwnerMaxSeasons = 4;
constexpr double EventShiftMin = 2, EventShiftMax = 3;  // of a club's strength
constexpr int SurprisingChampion = 3;                   // so many clubs were stronger

enum Salt { Drift = 1, OwnCrisis, OwnOwner, OwnerStay, EventShift };

// ---- Levels ----

// From the poorest up.
static int Rank(ClubFinanceLevel level) {
    static constexpr int kRanks[] = {2, 0, 1, 3, 4};
    return kRanks[static_cast<size_t>(level)];
}

void Set(WorldState& world, const std::string& clubId, ClubFinanceLevel level,
         const Change& change) {
    if (clubId.empty()) return;
    ClubFinance* finance = world.cache->clubFinanceIndex.Find(world.clubFinances, clubId);
    if (level == Normal) {
        if (!finance) return;
        world.clubFinances.RemoveIf([&](const ClubFinance& one) { return one.clubId == clubId; });
        world.cache->clubFinanceNormalReasons[clubId] = change.reason;
        return;
    }
    if (!finance) finance = &world.clubFinances.push_back({clubId});
    finance->level = level;
    finance->sinceSeason = change.season;
    finance->reason = change.reason;
    finance->untilSeason = level == NewOwner ? change.untilSeason : 0;
}

void Shift(WorldState& world, const std::string& clubId, int steps, ClubFinanceLevel most,
           const Change& change) {
    static constexpr ClubFinanceLevel kLevels[] = {Crisis, Modest, Normal, Rich};
    const ClubFinanceLevel level = Level(world, clubId);
    if (steps == 0 || level == NewOwner) return;
    const int rank = Rank(level);
    const int target =
        steps > 0 ? std::min({rank + steps, Rank(most), Rank(Rich)}) : std::max(rank + steps, 0);
    if (steps > 0 && target <= rank) return;
    Set(world, clubId, kLevels[target], change);
}

// ---- Before the leagues turn ----

static void PassTime(WorldState& world, const ClubFinance& finance, int season) {
    const std::string& club = finance.clubId;
    if (finance.level == NewOwner) {
        if (finance.untilSeason > 0 && season >= finance.untilSeason)
            Set(world, club, Modest, {Reason::OwnerLeft, season});
        return;
    }
    if (finance.pendingHeroSale > 0) {
        world.cache->clubFinanceIndex.Find(world.clubFinances, club)->pendingHeroSale = 0;
        return Shift(world, club, 1, Rich, {Reason::HeroSale, season});
    }
    if (finance.sinceSeason < season && Roll(club, season, Drift) < DriftChance)
        Shift(world, club, finance.level == Rich ? -1 : 1, Normal, {Reason::Drift, season});
}

// Champions and continental clubs that nobody had expected there earn more than they need.
static void RewardSurprises(const WorldContext& ctx, const LeagueDef& division, int season) {
    WorldState& world = *ctx.world;
    const LeagueService::Table table = LeagueService::CombinedTable(
        ctx, SeasonService::TierStates(std::as_const(world), &division));
    if (table.size() <= 3) return;
    const std::vector<std::string> byStrength = ClubFortuneService::ByStrength(ctx, table);
    const auto gap = static_cast<int>(std::max<size_t>(2, table.size() / 6));
    for (int place = 0; place < static_cast<int>(table.size()); ++place) {
        const std::string& club = table[static_cast<size_t>(place)].clubId;
        const auto expected = static_cast<int>(
            std::find(byStrength.begin(), byStrength.end(), club) - byStrength.begin());
        if (place == 0 && expected >= SurprisingChampion)
            Shift(world, club, 1, Rich, {Reason::Champion, season});
        else if (expected >= place + gap && QualificationService::SlotOf(world, club))
            Shift(world, club, 1, Rich, {Reason::EuroCup, season});
    }
}

static std::map<std::string, int> Tiers(const WorldState& world) {
    std::map<std::string, int> tiers;
    for (const LeagueState& division : world.divisions) {
        const int tier = SeasonService::Tier(division.leagueId);
        for (const std::string& club : division.clubIds)
            tiers.emplace(club, tier);
    }
    return tiers;
}

YearEnd BeforeFortune(const WorldContext& ctx, int nextSeason) {
    WorldState& world = *ctx.world;
    YearEnd year{nextSeason, {}, Tiers(world)};
    for (const ClubFinance& finance : world.clubFinances)
        year.levels.emplace(finance.clubId, finance.level);
    const StableList<ClubFinance> finances = world.clubFinances;
    // From the last one back: whoever leaves the list would move all that are still to be found.
    for (size_t i = finances.size(); i-- > 0;)
        PassTime(world, finances[i], nextSeason);
    for (const CountryDef& country : ctx.def->countries)
        if (country.HasLeagues()) RewardSurprises(ctx, country.divisions.front(), nextSeason);
    return year;
}

static void ArriveOwner(WorldState& world, const std::string& clubId, int season) {
    const double stay = Roll(clubId, season, OwnerStay) * (OwnerMaxSeasons - OwnerMinSeasons + 1);
    const int seasons = std::min(OwnerMinSeasons + static_cast<int>(stay), OwnerMaxSeasons);
    Set(world, clubId, NewOwner, {Reason::OwnerArrived, season, season + seasons});
}

void AfterFortune(const WorldContext& ctx, const YearEnd& year) {
    for (const ClubFortune& fortune : ctx.world->clubFortunes) {
        if (fortune.kind == ClubFortuneService::Kind::FinancialCrisis)
            Set(*ctx.world, fortune.clubId, Crisis, {Reason::Crisis, year.nextSeason});
        if (fortune.kind == ClubFortuneService::Kind::NewOwner)
            ArriveOwner(*ctx.world, fortune.clubId, year.nextSeason);
    }
}

// ---- After they have turned ----

namespace {

// Crises and owners of a club's own, which no league hears of.
class OwnEvents {
public:
    OwnEvents(const WorldContext& ctx, const BalanceConfig& config, int season,
              const std::unordered_set<std::string>& relegated)
        : ctx(ctx), config(config), season(season), relegated(relegated) {
        for (const ClubFortune& fortune : ctx.world->clubFortunes)
            struck.insert(fortune.clubId);
    }

    void Roll(const LeagueState& division) {
        constexpr size_t kLeastClubs = 4;
        if (division.clubIds.size() < kLeastClubs) return;
        const std::vector<std::string> clubs =
            ClubFortuneService::ByStrength(ctx, division.standings);
        const size_t third = std::max<size_t>(1, clubs.size() / 3);
        for (size_t place = 0; place < clubs.size(); ++place)
            if (!struck.contains(clubs[place])) Roll(clubs[place], place < third);
    }

private:
    bool Happens(const std::string& club, Salt salt, double chance) const {
        return ClubFinanceService::Roll(club, season, salt) < chance;
    }

    void Roll(const std::string& club, bool strong) {
        WorldState& world = *ctx.world;
        const ClubFinanceLevel level = Level(world, club);
        if (level == NewOwner) return;
        const bool weak = level == Modest || relegated.contains(club);
        if (level != Crisis && Happens(club, OwnCrisis, CrisisChance * (weak ? 2 : 1))) {
            Set(world, club, Crisis, {Reason::Crisis, season});
            ShiftStrength(club, -1);
        } else if (Happens(club, OwnOwner, OwnerChance * (strong ? 0.5 : 1.5))) {
            ArriveOwner(world, club, season);
            ShiftStrength(club, 1);
        }
    }

    void ShiftStrength(const std::string& clubId, int direction) {
        const ClubEntry* club = ctx.def->TryGetClub(clubId);
        if (!club) return;
        auto amount = static_cast<float>(EventShiftMin +
                                         (EventShiftMax - EventShiftMin) *
                                             ClubFinanceService::Roll(clubId, season, EventShift));
        const float change = ctx.FormDelta(clubId);
        if (direction > 0) amount *= ClubFortuneService::Headroom(club->strength + change, config);
        ctx.SetFormDelta(
            clubId, ClubFortuneService::Limit(
                        {club->strength, change + static_cast<float>(direction) * amount}, config));
    }

    const WorldContext& ctx;
    const BalanceConfig& config;
    const int season;
    const std::unordered_set<std::string>& relegated;
    std::unordered_set<std::string> struck;
};

// Who was promoted is no longer poor for that; who went down has less. Returns these.
std::unordered_set<std::string> FollowTiers(WorldState& world, const YearEnd& year) {
    std::unordered_set<std::string> relegated;
    for (const auto& [club, tier] : Tiers(world)) {
        const auto before = year.tiers.find(club);
        if (before == year.tiers.end() || before->second == tier) continue;
        if (tier > before->second) {
            relegated.insert(club);
            Shift(world, club, -1, Normal, {Reason::Relegated, year.nextSeason});
        } else if (Rank(Level(world, club)) < Rank(Normal)) {
            Shift(world, club, 1, Normal, {Reason::Promoted, year.nextSeason});
        }
    }
    return relegated;
}

std::vector<ClubFinance> Changes(WorldState& world, const YearEnd& year) {
    std::vector<ClubFinance> changes;
    std::unordered_set<std::string> seen;
    for (const ClubFinance& finance : world.clubFinances) {
        if (!seen.insert(finance.clubId).second) continue;
        const auto before = year.levels.find(finance.clubId);
        if (finance.level != (before == year.levels.end() ? Normal : before->second))
            changes.push_back({finance.clubId, finance.level, year.nextSeason, finance.reason});
    }
    const auto& reasons = world.cache->clubFinanceNormalReasons;
    for (const auto& [club, level] : year.levels) {
        if (seen.contains(club)) continue;
        const auto reason = reasons.find(club);
        changes.push_back({club, Normal, year.nextSeason,
                           reason == reasons.end() ? Reason::Drift : reason->second});
    }
    world.cache->clubFinanceNormalReasons.clear();
    return changes;
}

}  // namespace

void AfterRollOver(const WorldContext& ctx, const YearEnd& year, const BalanceConfig& config) {
    WorldState& world = *ctx.world;
    const std::unordered_set<std::string> relegated = FollowTiers(world, year);
    OwnEvents events(ctx, config, year.nextSeason, relegated);
    for (const LeagueState& division : world.divisions)
        events.Roll(division);
    world.financeChanges = Changes(world, year);
}

}  // namespace ClubFinanceService
