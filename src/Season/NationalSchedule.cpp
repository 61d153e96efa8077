#include "Season/NationalSchedule.h"

#include <algorithm>
#include <cmath>

#include "Context/GameCalendar.h"
#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Data/NamePackService.h"
#include "Data/WorldDef.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Records/National.h"
#include "Records/World.h"
#include "Season/CupService.h"
#include "Season/NationalCampaigns.h"
#include "Season/NationsLeagueService.h"

namespace NationalSchedule {

namespace {

Entry On(int season, int slot, Kind kind) {
    return {season, slot, NationalCampaigns::SlotDate(season, slot), kind};
}

// The match as the country sees it.
void SetFixture(Entry& entry, LeagueState& group, Fixture& fixture, const std::string& own) {
    entry.group = &group;
    entry.fixture = &fixture;
    const Fixture::Side side = fixture.Of(own);
    entry.home = side.home;
    entry.opponentId = side.opponentId;
    entry.played = fixture.played;
    entry.goalsFor = side.scored;
    entry.goalsAgainst = side.conceded;
}

std::optional<Entry> Qualifier(WorldState& world, const std::string& own, int season, int slot) {
    using namespace NationalCampaigns;
    for (const TournamentDef& def : NationsService::All()) {
        for (const int finals : {season, season + 1}) {
            if (!def.hasQualifying || !FinalsIn(def, finals)) continue;
            LeagueState* group = GroupOf(TablesOf(world, def, finals, season), own);
            if (!group) continue;
            const int matchday = !IsLegacy(*group)        ? MatchdayAt(finals, season, slot)
                                 : slot < LegacyMatchdays ? slot
                                                          : -1;
            Fixture* fixture = FixtureOf(*group, own, matchday);
            if (!fixture) continue;
            Entry entry = On(season, slot, Kind::Qualifier);
            SetFixture(entry, *group, *fixture, own);
            entry.tournamentId = def.id;
            entry.finalsSeason = finals;
            entry.matchday = matchday;
            return entry;
        }
    }
    return {};
}

// ---- The nations league ----

CupTie* TieOf(CupState& cup, const std::string& own, int step) {
    for (auto* ties : {&cup.history, &cup.ties})
        for (CupTie& tie : *ties)
            if (tie.Involves(own) && step-- == 0) return &tie;
    return nullptr;
}

void SetTie(Entry& entry, CupState& cup, CupTie& tie, const std::string& own) {
    entry.cup = &cup;
    entry.tie = &tie;
    const bool first = tie.homeId == own;
    entry.opponentId = tie.OpponentOf(own);
    entry.home = first && !entry.neutral;
    entry.played = tie.played;
    const Goals goals = CupService::Aggregate(tie);
    entry.goalsFor = first ? goals.home : goals.away;
    entry.goalsAgainst = first ? goals.away : goals.home;
}

std::optional<Entry> NationsLeague(WorldState& world, const std::string& own, int season,
                                   int slot) {
    using namespace NationsLeagueService;
    const int edition = EditionOfSlot(season, slot);
    LeagueState* group = edition < 0 ? nullptr : GroupOfCountry(world, own, edition);
    if (!group) return {};
    const auto key = *ParseGroup(group->leagueId);
    Entry entry = On(season, slot, Kind::NationsLeague);
    entry.tournamentId = IdOf(key.confederation);
    entry.finalsSeason = edition;
    for (int matchday = 0; matchday < GroupMatchdays; ++matchday) {
        if (SlotOfMatchday(matchday) != slot) continue;
        Fixture* fixture = NationalCampaigns::FixtureOf(*group, own, matchday);
        if (!fixture) return {};
        SetFixture(entry, *group, *fixture, own);
        entry.matchday = matchday;
        entry.nationsTier = key.tier;
        return entry;
    }
    CupState* cup = CupOf(world, key.confederation, edition);
    const int step = slot - SlotOfStep(0);
    CupTie* tie = cup ? TieOf(*cup, own, step) : nullptr;
    if (!tie) return {};
    entry.neutral = step == KnockoutSteps - 1;
    entry.nationsTier = 0;
    SetTie(entry, *cup, *tie, own);
    return entry;
}

// ---- Friendlies ----

Entry FromFriendly(const NationalFriendly& friendly) {
    Entry entry = On(friendly.season, friendly.slot, Kind::Friendly);
    entry.opponentId = friendly.opponentId;
    entry.home = friendly.home;
    entry.played = friendly.played;
    entry.goalsFor = friendly.goalsFor;
    entry.goalsAgainst = friendly.goalsAgainst;
    return entry;
}

using Ids = std::vector<std::string>;

// Somebody of about the same strength; if there is one, somebody new who is free that day.
std::string PickOpponent(const WorldContext& ctx, const std::string& own, int season, int slot,
                         const Ids& met, Random& random) {
    constexpr float kNear = 8;
    const NationalState nobodys;  // friendlies are known of his own country only
    Ids all, near, fresh, idle;
    for (const CountryDef& country : ctx.def->countries) {
        if (country.id == own) continue;
        all.push_back(country.id);
        if (std::fabs(ctx.Strength(country.id) - ctx.Strength(own)) > kNear) continue;
        near.push_back(country.id);
        if (Contains(met, country.id)) continue;
        fresh.push_back(country.id);
        if (!At(nobodys, *ctx.world, country.id, season, slot)) idle.push_back(country.id);
    }
    for (const Ids* choice : {&idle, &fresh, &near, &all})
        if (!choice->empty()) return random.OneOf(*choice);
    return {};
}

}  // namespace

NationalFriendly* FriendlyAt(NationalState& national, int season, int slot) {
    return FirstOf(national.friendlies, [&](const NationalFriendly& friendly) {
        return friendly.season == season && friendly.slot == slot;
    });
}

std::optional<Entry> At(const NationalState& national, WorldState& world, const std::string& homeId,
                        int season, int slot) {
    if (auto qualifier = Qualifier(world, homeId, season, slot)) return qualifier;
    if (auto match = NationsLeague(world, homeId, season, slot)) return match;
    for (const NationalFriendly& friendly : national.friendlies)
        if (friendly.season == season && friendly.slot == slot) return FromFriendly(friendly);
    return {};
}

std::vector<Entry> Season(const NationalState& national, WorldState& world,
                          const std::string& homeId, int season) {
    std::vector<Entry> entries;
    for (const int slot : NationalCampaigns::ChronologicalSlots)
        if (auto entry = At(national, world, homeId, season, slot))
            entries.push_back(*std::move(entry));
    return entries;
}

std::string NationsLeagueLabel(const Entry& entry) {
    const std::string stage = !entry.tie ? NationsLeagueService::TierName(entry.nationsTier)
                                         : L::T(entry.neutral ? "финал" : "полуфинал");
    return L::F("{0} · {1}", NationsLeagueService::NameOf(entry.tournamentId), stage);
}

std::string Label(const Entry& match) {
    if (match.kind == Kind::Friendly) return L::T("товарищеский матч");
    if (match.kind == Kind::NationsLeague) return NationsLeagueLabel(match);
    const auto* def = NationsService::FindDef(match.tournamentId);
    if (!def) return L::T("отборочный турнир");
    return L::F("отбор · {0} {1}", NamePackService::Resolve(def->id, def->displayName),
                NationsService::FinalsYear(match.finalsSeason));
}

void EnsureFriendlies(NationalState& national, const WorldContext& ctx, const std::string& homeId,
                      int season, int today, Random& random) {
    std::erase_if(national.friendlies,
                  [&](const NationalFriendly& friendly) { return friendly.season < season - 1; });
    Ids met;
    for (const NationalFriendly& friendly : national.friendlies)
        if (friendly.season == season) met.push_back(friendly.opponentId);
    for (const int slot : NationalCampaigns::ChronologicalSlots) {
        if (GameCalendar::ToDay(NationalCampaigns::SlotDate(season, slot)) < today ||
            At(national, *ctx.world, homeId, season, slot))
            continue;
        const std::string opponent = PickOpponent(ctx, homeId, season, slot, met, random);
        if (opponent.empty()) return;
        met.push_back(opponent);
        national.friendlies.push_back({season, slot, opponent, random.Next(2) == 0});
    }
}

}  // namespace NationalSchedule
