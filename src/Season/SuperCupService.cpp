#include "Season/SuperCupService.h"

#include <algorithm>

#include "Context/WorldContext.h"
#include "Data/WorldDef.h"
#include "Platform/Lists.h"
#include "Records/World.h"
#include "Season/CupService.h"
#include "Season/QualificationService.h"
#include "Season/SuperCupFormat.h"

namespace SuperCupService {

std::vector<std::string> Pick(const std::vector<std::string>& table,
                              const std::vector<std::string>& wanted) {
    std::vector<std::string> picked;
    for (const std::string& club : wanted) {
        if (!club.empty() && !Contains(picked, club)) {
            picked.push_back(club);
            continue;
        }
        const auto substitute = [&](bool wantedToo) {
            return std::find_if(table.begin(), table.end(), [&](const std::string& other) {
                return !Contains(picked, other) && (wantedToo || !Contains(wanted, other));
            });
        };
        auto found = substitute(false);
        if (found == table.end()) found = substitute(true);
        if (found != table.end()) picked.push_back(*found);
    }
    return picked;
}

std::string Finalist(const CupState* cup) {
    const CupTie* final = nullptr;
    if (cup)
        for (const CupTie& tie : cup->history)
            if (tie.played && (!final || tie.round >= final->round)) final = &tie;
    return final ? final->LoserId() : std::string();
}

static void CaptureCountry(const WorldContext& ctx, const CountryDef& country) {
    const Format& format = country.superCup;
    if (!format.exists || country.divisions.empty()) return;
    const std::vector<std::string> table = QualificationService::TableOrder(ctx, country);
    if (table.size() < 2) return;
    const CupState* cup = ctx.world->FindCup(CupService::NationalCupId(country.id));
    const bool decided = cup && cup->finished;
    const std::string winner = decided ? cup->winnerId : "";

    std::vector<std::string> wanted = {table[0], winner};
    if (format.four) wanted = {table[0], winner, table[1], decided ? Finalist(cup) : ""};
    std::vector<std::string> clubs = Pick(table, wanted);
    if (clubs.size() < wanted.size()) return;
    // The champion meets the cup finalist, the cup winner the runner-up.
    if (format.four) clubs = {clubs[0], clubs[3], clubs[1], clubs[2]};
    ctx.world->superCupDraws.push_back({CupId(country.id), country.id, clubs});
}

void Capture(const WorldContext& ctx) {
    WorldState& world = *ctx.world;
    world.superCupDraws.clear();
    for (const CountryDef& country : ctx.def->countries)
        CaptureCountry(ctx, country);

    const CupState* first = world.FindCup("cup_champions");
    const CupState* second = world.FindCup("cup_league");
    const auto decided = [](const CupState* cup) {
        return cup && cup->finished && !cup->winnerId.empty();
    };
    if (decided(first) && decided(second) && first->winnerId != second->winnerId)
        world.superCupDraws.push_back(
            {std::string(ContinentalId), "", {first->winnerId, second->winnerId}});
}

std::string CountryName(const WorldContext& ctx, const std::string& countryId) {
    const CountryDef* country = ctx.def->FindCountry(countryId);
    return country ? country->displayName : countryId;
}

void CreateAll(const WorldContext& ctx, int season) {
    WorldState& world = *ctx.world;
    for (const SuperCupDraw& draw : world.superCupDraws) {
        if (draw.clubIds.size() < 2 || world.FindCup(draw.cupId)) continue;
        CupState cup;
        cup.cupId = draw.cupId;
        cup.displayName = draw.countryId.empty()
                              ? "Суперкубок Европы"
                              : "Суперкубок страны: " + CountryName(ctx, draw.countryId);
        cup.countryId = draw.countryId;
        cup.season = season;
        cup.started = true;
        cup.clubIds = draw.clubIds;
        CupService::RebuildTies(cup);
        world.cups.push_back(std::move(cup));
    }
    world.superCupDraws.clear();
}

}  // namespace SuperCupService
