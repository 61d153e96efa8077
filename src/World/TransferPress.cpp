#include "World/TransferPress.h"

#include <algorithm>
#include <array>
#include <utility>

#include "Context/WorldContext.h"
#include "Data/WorldDef.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "Records/World.h"
#include "World/WindowDeals.h"

namespace TransferPress {

// ---- Outlets ----

constexpr std::string_view WorldOutlet = "World Football Wire";
constexpr std::array<std::pair<std::string_view, std::string_view>, 18> Outlets = {{
    {"eng", "The Corner Flag"},
    {"esp", "Diario del Gol"},
    {"ita", "Il Pallone Quotidiano"},
    {"ger", "Ballwelt"},
    {"fra", "Le Coup Franc"},
    {"por", "Diário do Remate"},
    {"bra", "Gazeta do Gol"},
    {"arg", "El Picado"},
    {"ned", "De Voetbalkoerier"},
    {"tur", "Tribün Gazetesi"},
    {"rus", "Shtrafnaya"},
    {"ukr", "Kutovyi"},
    {"usa", "Pitchside Daily"},
    {"mex", "La Cancha Diario"},
    {"jpn", "Kick Shimbun"},
    {"bel", "Le Corner Belge"},
    {"sco", "The Terracing Times"},
    {"pol", "Gazeta Bramki"},
}};

std::string_view OutletOf(std::string_view countryId) {
    for (const auto& [country, outlet] : Outlets)
        if (country == countryId) return outlet;
    return WorldOutlet;
}

std::vector<std::string_view> OutletCountries() {
    std::vector<std::string_view> countries;
    for (const auto& [country, outlet] : Outlets)
        countries.push_back(country);
    return countries;
}

std::vector<std::string_view> AllOutlets() {
    std::vector<std::string_view> outlets;
    for (const auto& [country, outlet] : Outlets)
        outlets.push_back(outlet);
    outlets.push_back(WorldOutlet);
    return outlets;
}

const CountryDef* CountryOf(const WorldContext& ctx, const WindowDeal& deal) {
    return deal.records.empty() ? nullptr : ctx.CountryOfClub(deal.records.front().toClubId);
}

// ---- Rumours ----

constexpr int Week = 7;
constexpr double BramvikFalse = 0.1, OutletFalse = 0.35;  // shares that are invented

namespace {

class RumourMill {
public:
    RumourMill(const WorldContext& ctx, const CareerState* career, Random& random)
        : ctx(ctx),
          window(ctx.world->window),
          random(random),
          heroClubId(career ? career->clubId : "") {
        if (const LeagueState* division = ctx.DivisionOfClub(heroClubId))
            league = division->clubIds;
    }

    void Run() {
        int told[] = {0, 0, 0};
        for (WindowDeal& deal : window.deals) {
            const int source = SourceFor(deal);
            if (source == 0) continue;
            deal.source = source;
            deal.rumourDay = std::max(window.openDay - 2 * Week, deal.day - Week * OneOrTwo());
            ++told[source];
        }
        Invent(Bramvik, RoundToInt(told[Bramvik] * BramvikFalse / (1 - BramvikFalse)));
        Invent(Outlet, RoundToInt(told[Outlet] * OutletFalse / (1 - OutletFalse)));
    }

private:
    int OneOrTwo() { return 1 + random.Next(2); }

    int SourceFor(const WindowDeal& deal) const {
        if (deal.done || deal.day == 0 || !WorldWindowService::IsTransfer(deal)) return 0;
        const auto concerns = [&](auto isMeant) {
            return FirstOf(deal.records, [&](const TransferRecord& move) {
                       return isMeant(move.fromClubId) || isMeant(move.toClubId);
                   }) != nullptr;
        };
        if (deal.notable || concerns([&](const std::string& club) { return club == heroClubId; }))
            return Bramvik;
        return concerns([&](const std::string& club) { return Contains(league, club); }) ? Outlet
                                                                                         : 0;
    }

    // The journalist writes about stars, an outlet about the hero's league.
    std::vector<const ScorerState*> Candidates(int source) const {
        constexpr int kStar = 78;
        const auto busy = WorldWindowService::PendingIds(*ctx.world);
        std::vector<const ScorerState*> candidates;
        for (const ScorerState& player : ctx.world->scorers) {
            const bool told =
                source == Bramvik ? player.ovr >= kStar : Contains(league, player.clubId);
            if (player.id > 0 && told && !busy.contains(player.id)) candidates.push_back(&player);
        }
        return candidates;
    }

    // A club that one would believe; empty when none comes to mind.
    std::string Buyer(const ScorerState& player, const std::vector<std::string>& clubs,
                      int source) {
        constexpr int kDraws = 200;
        const float least = ctx.Strength(player.clubId) + (source == Bramvik ? -3.0f : 2.0f);
        for (int draw = 0; draw < kDraws; ++draw) {
            const std::string& club = random.OneOf(clubs);
            if (club != player.clubId && ctx.Strength(club) > least) return club;
        }
        return {};
    }

    void Invent(int source, int count) {
        if (count < 1) return;
        const auto candidates = Candidates(source);
        if (candidates.empty()) return;
        std::vector<std::string> clubs;
        for (const LeagueState& division : ctx.world->divisions)
            clubs.insert(clubs.end(), division.clubIds.begin(), division.clubIds.end());
        const int weeks = std::max(1, (window.closeDay - window.openDay) / Week);
        for (int rumour = 0; rumour < count; ++rumour) {
            const ScorerState& player = *random.OneOf(candidates);
            const std::string buyer = Buyer(player, clubs, source);
            if (buyer.empty()) continue;
            const int day = window.openDay + Week * random.Next(weeks);
            const int denied = std::min(window.closeDay, day + Week * OneOrTwo());
            window.rumours.push_back(
                {day, denied, player.id, player.name, player.clubId, buyer, source});
        }
    }

    const WorldContext& ctx;
    TransferWindowState& window;
    Random& random;
    const std::string heroClubId;
    std::vector<std::string> league;  // its clubs; empty without a hero
};

}  // namespace

void Rumours(const WorldContext& ctx, const CareerState* career, Random& random) {
    if (ctx.world->window.closeDay == 0) return;
    RumourMill(ctx, career, random).Run();
}

}  // namespace TransferPress
