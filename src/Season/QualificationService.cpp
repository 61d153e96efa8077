#include "Season/QualificationService.h"

#include <algorithm>
#include <array>

#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Data/WorldDef.h"
#include "Platform/Lists.h"
#include "Records/World.h"
#include "Season/ContinentalCups.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/SeasonService.h"

namespace QualificationService {

using Ids = std::vector<std::string>;

// ---- Places ----

namespace {

constexpr int kAnyRank = 1'000'000;

// Places by tier up to and including an access rank.
struct Places {
    int lastRank;
    std::array<int, 3> byTier;
};

// In the order of Confederation.
using PlacesTable = std::vector<Places>[6];

const PlacesTable kAllPlaces = {
    {{5, {4, 2, 1}},
     {6, {3, 2, 1}},
     {12, {2, 2, 1}},
     {15, {2, 1, 2}},
     {30, {1, 1, 2}},
     {kAnyRank, {1, 1, 1}}},
    {{1, {7, 6}}, {2, {6, 6}}, {kAnyRank, {4, 4}}},
    {{2, {4}}, {4, {3}}, {kAnyRank, {1}}},
    {{8, {2, 2}}, {kAnyRank, {1, 1}}},
    {{6, {2, 2, 1}}, {12, {1, 2, 2}}, {kAnyRank, {1, 1, 1}}},
    {{4, {3}}, {kAnyRank, {2}}},
};

// Those of them that skip the qualifying rounds.
const PlacesTable kDirectPlaces = {
    {{5, {4, 2, 1}}, {6, {2, 2, 1}}, {10, {1, 1, 1}}, {12, {0, 1, 1}}, {kAnyRank, {0, 0, 0}}},
    {{1, {6, 6}}, {2, {5, 6}}, {kAnyRank, {2, 1}}},
    {{2, {4}}, {kAnyRank, {0}}},
    {{2, {2}}, {6, {1}}, {kAnyRank, {0}}},
    {{6, {2, 2}}, {12, {1, 2}}, {kAnyRank, {0, 0}}},
    {{kAnyRank, {99, 99, 99}}},
};

const Places& PlacesFor(const PlacesTable& table, const CountryDef& country) {
    const std::vector<Places>& rows = table[static_cast<size_t>(country.confederation)];
    const int rank = std::max(1, country.accessRank);
    return *std::find_if(rows.begin(), rows.end(),
                         [&](const Places& row) { return rank <= row.lastRank; });
}

}  // namespace

std::vector<int> SlotsFor(const CountryDef* country) {
    if (!country || country->bannedFromContinental) return {};
    const auto& places = PlacesFor(kAllPlaces, *country);
    const size_t tiers = CupsOf(country->confederation).size();
    return {places.byTier.begin(), places.byTier.begin() + static_cast<std::ptrdiff_t>(tiers)};
}

int DirectSlots(const CountryDef* country, int tier) {
    if (!country || tier < 0 || tier > 2) return 0;
    return PlacesFor(kDirectPlaces, *country).byTier[static_cast<size_t>(tier)];
}

int CupWinnerSlot(Confederation confederation, const std::vector<int>& tiers) {
    if (confederation == Confederation::Conmebol || confederation == Confederation::Concacaf) {
        const auto last = std::find(tiers.rbegin(), tiers.rend(), 0);
        return last == tiers.rend() ? -1 : static_cast<int>(tiers.rend() - last) - 1;
    }
    const auto first = std::find(tiers.begin(), tiers.end(), 1);
    return first == tiers.end() ? -1 : static_cast<int>(first - tiers.begin());
}

// ---- Who takes them ----

static std::string WinnerOf(const WorldState& world, const std::string& cupId) {
    const CupState* cup = world.FindCup(cupId);
    return cup && cup->finished ? cup->winnerId : std::string();
}

std::string NationalCupWinner(const WorldState& world, const CountryDef& country) {
    return WinnerOf(world, CupService::NationalCupId(country.id));
}
std::string LeagueCupWinner(const WorldState& world, const CountryDef& country) {
    return WinnerOf(world, CupService::LeagueCupId(country.id));
}

namespace {

// The clubs of a top division in the order in which they claim places.
struct Claims {
    Ids order;
    size_t stageWinners = 0;  // the first so many won a stage of a split season
};

Claims ByStrength(const WorldContext& ctx, const std::vector<const LeagueState*>& tier) {
    Claims claims;
    for (const LeagueState* division : tier)
        claims.order.insert(claims.order.end(), division->clubIds.begin(), division->clubIds.end());
    claims.order = ctx.StrongestFirst(std::move(claims.order));
    return claims;
}

Claims ByResults(const WorldContext& ctx, const std::vector<const LeagueState*>& tier) {
    Claims claims;
    if (tier.empty()) return claims;
    Ids champions = tier[0]->stageChampionIds;
    if (!champions.empty() && !LeagueService::SeasonOver(*tier[0]))  // who leads now
        champions.push_back(LeagueService::CombinedStageTable(ctx, tier)[0].clubId);
    for (const std::string& champion : champions)
        if (!Contains(claims.order, champion)) claims.order.push_back(champion);
    claims.stageWinners = claims.order.size();
    for (const ClubStanding& row : LeagueService::CombinedTable(ctx, tier))
        if (!Contains(claims.order, row.clubId)) claims.order.push_back(row.clubId);
    return claims;
}

Claims TopDivisionOrder(const WorldContext& ctx, const CountryDef& country, bool byStrength) {
    const auto tier = SeasonService::TierStates(std::as_const(*ctx.world), country.Division(0));
    return byStrength ? ByStrength(ctx, tier) : ByResults(ctx, tier);
}

// A place that waits for the winner of a domestic cup, unless he has a better one.
struct KeptPlace {
    int place;
    std::string clubId;
    const char* reason;
};

// `tiers` holds the cup tier of each place, the best first.
std::vector<KeptPlace> KeptPlaces(const WorldState& world, const CountryDef& country,
                                  const std::vector<int>& tiers) {
    std::vector<KeptPlace> kept;
    const std::string cupWinner = NationalCupWinner(world, country);
    const int cupPlace = cupWinner.empty() ? -1 : CupWinnerSlot(country.confederation, tiers);
    if (!cupWinner.empty()) kept.push_back({cupPlace, cupWinner, "победа в кубке страны"});

    const std::string leagueCupWinner = LeagueCupWinner(world, country);
    auto place = static_cast<int>(std::find(tiers.begin(), tiers.end(), 2) - tiers.begin());
    if (place == cupPlace) ++place;
    if (!leagueCupWinner.empty()) kept.push_back({place, leagueCupWinner, "победа в кубке лиги"});
    return kept;
}

// The club that takes a place, and why; none when no club is left.
EuroSlot TakerOf(int place, const std::vector<KeptPlace>& kept, const Claims& claims,
                 const Ids& taken) {
    EuroSlot slot;
    for (const KeptPlace& of : kept) {
        if (of.place != place || Contains(taken, of.clubId)) continue;
        slot.clubId = of.clubId;
        slot.reason = of.reason;
        return slot;
    }
    const auto next = std::find_if(claims.order.begin(), claims.order.end(),
                                   [&](const std::string& club) { return !Contains(taken, club); });
    if (next == claims.order.end()) return slot;
    const auto position = static_cast<size_t>(next - claims.order.begin());
    slot.clubId = *next;
    slot.reason = position < claims.stageWinners
                      ? "титул в турнире года"
                      : std::string("{0}-е место") + "|" + std::to_string(position + 1);
    return slot;
}

}  // namespace

std::vector<EuroSlot> PlacesOf(const WorldContext& ctx, const CountryDef& country,
                               bool byStrength) {
    const std::vector<int> slots = SlotsFor(&country);
    std::vector<int> tiers;
    for (size_t tier = 0; tier < slots.size(); ++tier)
        tiers.insert(tiers.end(), static_cast<size_t>(slots[tier]), static_cast<int>(tier));
    const Claims claims = TopDivisionOrder(ctx, country, byStrength);
    std::vector<EuroSlot> places;
    if (claims.order.empty()) return places;
    std::vector<KeptPlace> kept;
    if (!byStrength) kept = KeptPlaces(*ctx.world, country, tiers);

    Ids taken;
    std::array<int, 3> filled{};
    for (size_t place = 0; place < tiers.size(); ++place) {
        EuroSlot slot = TakerOf(static_cast<int>(place), kept, claims, taken);
        if (slot.clubId.empty()) continue;
        const auto tier = static_cast<size_t>(tiers[place]);
        slot.cupId = CupsOf(country.confederation)[tier].id;
        slot.direct = filled[tier]++ < DirectSlots(&country, tiers[place]);
        slot.champion = place == 0 && tier == 0;
        taken.push_back(slot.clubId);
        places.push_back(std::move(slot));
    }
    return places;
}

Ids TableOrder(const WorldContext& ctx, const CountryDef& country) {
    return TopDivisionOrder(ctx, country, false).order;
}

void CaptureSlots(const WorldContext& ctx, bool byStrength) {
    ctx.world->euroSlots.clear();
    for (const CountryDef& country : ctx.def->countries)
        for (EuroSlot& slot : PlacesOf(ctx, country, byStrength))
            ctx.world->euroSlots.push_back(std::move(slot));
    if (!byStrength) AddTitleHolders(ctx, ctx.world->euroSlots);
}

static void AddTitleHolder(const WorldContext& ctx, std::vector<EuroSlot>& slots,
                           const std::string& clubId, const std::string& topCupId) {
    const CountryDef* country = ctx.CountryOfClub(clubId);
    if (clubId.empty() || !country || country->bannedFromContinental) return;
    const auto own = std::find_if(slots.begin(), slots.end(),
                                  [&](const EuroSlot& slot) { return slot.clubId == clubId; });
    if (own != slots.end() && own->cupId == topCupId) {
        own->direct = true;
        return;
    }
    if (own != slots.end()) slots.erase(own);
    EuroSlot slot;
    slot.clubId = clubId;
    slot.cupId = topCupId;
    slot.reason = "победитель прошлого розыгрыша";
    slot.direct = true;
    slots.push_back(std::move(slot));
}

void AddTitleHolders(const WorldContext& ctx, std::vector<EuroSlot>& slots) {
    for (const Confederation confederation :
         {Confederation::Uefa, Confederation::Conmebol, Confederation::Concacaf, Confederation::Caf,
          Confederation::Afc, Confederation::Ofc}) {
        const std::vector<CupDef>& cups = CupsOf(confederation);
        for (size_t tier = 0; tier < std::min<size_t>(2, cups.size()); ++tier)
            AddTitleHolder(ctx, slots, WinnerOf(*ctx.world, cups[tier].id), cups[0].id);
    }
}

std::string ReasonText(const EuroSlot& slot) {
    const size_t number = slot.reason.rfind('|');
    if (number == std::string::npos) return L::T(slot.reason);
    return L::F(slot.reason.substr(0, number), slot.reason.substr(number + 1));
}

// ---- Entrants ----

template <class Test>
static Ids ClubsWith(const WorldState& world, std::string_view cupId, Test test) {
    Ids clubs;
    for (const EuroSlot& slot : world.euroSlots)
        if (slot.cupId == cupId && test(slot)) clubs.push_back(slot.clubId);
    return clubs;
}

const EuroSlot* SlotOf(const WorldState& world, std::string_view clubId) {
    return FirstOf(world.euroSlots, [&](const EuroSlot& slot) { return slot.clubId == clubId; });
}
bool SlotsMarked(const WorldState& world) {
    return std::any_of(world.euroSlots.begin(), world.euroSlots.end(),
                       [](const EuroSlot& slot) { return slot.direct || slot.champion; });
}
Ids EntrantsOf(const WorldState& world, std::string_view cupId) {
    return ClubsWith(world, cupId, [](const EuroSlot&) { return true; });
}
Ids DirectEntrantsOf(const WorldState& world, std::string_view cupId) {
    return ClubsWith(world, cupId, [](const EuroSlot& slot) { return slot.direct; });
}
Ids ChampionEntrantsOf(const WorldState& world, std::string_view cupId) {
    return ClubsWith(world, cupId, [](const EuroSlot& slot) { return slot.champion; });
}

}  // namespace QualificationService
