#include "Season/SuperCupService.h"

#include <algorithm>
#include <set>

#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Data/WorldDef.h"
#include "Platform/Lists.h"
#include "Records/World.h"
#include "Season/CalendarService.h"
#include "Season/ContinentalCalendar.h"
#include "Season/CupService.h"
#include "Season/QualificationService.h"

namespace SuperCupService {

Format FormatOf(std::string_view countryId) {
    static constexpr std::string_view NoSuperCup[] = {"aut", "sui", "sco", "bel",
                                                      "usa", "can", "aus", "nzl"};
    if (countryId.empty()) return {true, false, false, 8, 13};
    if (Contains(NoSuperCup, countryId)) return {.exists = false};
    if (countryId == "esp") return {true, true, false, 1, 7};
    if (countryId == "ita") return {true, true, false, 12, 18};
    if (countryId == "tur") return {true, true, false, 1, 5};
    if (countryId == "ksa") return {.four = true};
    if (countryId == "por") return {.extraTime = true};
    return {};
}

std::string CupId(const std::string& countryId) {
    return std::string(Prefix) + countryId;
}
bool IsSuperCup(const CupState* cup) {
    return cup && cup->cupId.starts_with(Prefix);
}
bool IsContinental(const CupState* cup) {
    return cup && cup->cupId == ContinentalId;
}
bool PlaysExtraTime(const CupState* cup) {
    return cup && FormatOf(cup->countryId).extraTime;
}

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
    const Format format = FormatOf(country.id);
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

static void AddCupsOf(WeekSet& busy, const std::string& countryId, int seasonWeeks,
                      const WeekSet& continental, const WorldState& world) {
    for (const CupState& cup : world.cups)
        if (cup.countryId == countryId && !IsSuperCup(&cup))
            busy.Add(CalendarService::DomesticCupWeeks(&cup, seasonWeeks, continental, &world));
}

int RoundWeek(const CupState& cup, int round, int seasonWeeks, const WeekSet& continental,
              const WorldState* world, int season) {
    if (IsContinental(&cup)) return EuropeanWeek(cup, seasonWeeks, continental, world, season);
    const int last = std::max(1, seasonWeeks - 1);
    const Format format = FormatOf(cup.countryId);
    if (format.month == 0) return round == 0 ? 1 : std::min(2, last);

    WeekSet busy = continental;
    if (world) AddCupsOf(busy, cup.countryId, seasonWeeks, continental, *world);
    const int target = ContinentalCalendar::WeekOf(season, format.month, format.day);
    int base = std::clamp(target, 1, last);
    for (int away = 0; away <= last; ++away) {
        const int before = target - away, after = target + away;
        if (before >= 1 && !busy.Has(before)) {
            base = before;
            break;
        }
        if (after <= last && !busy.Has(after)) {
            base = after;
            break;
        }
    }
    if (round == 0) return base;
    for (int week = base + 1; week <= last; ++week)
        if (!busy.Has(week)) return week;
    return std::min(base + 1, last);
}

static bool TakesPart(const CupState& cup, const std::string& clubId) {
    return Contains(cup.clubIds, clubId) || Contains(cup.directQualified, clubId) ||
           std::any_of(cup.history.begin(), cup.history.end(),
                       [&](const CupTie& tie) { return tie.Involves(clubId); });
}

int EuropeanWeek(const CupState& cup, int seasonWeeks, const WeekSet& continental,
                 const WorldState* world, int season) {
    const int last = std::max(2, seasonWeeks - 1);
    WeekSet busy{1};
    std::vector<std::string> clubs = cup.clubIds;
    for (const CupTie& tie : cup.history)  // the date stands when one of them has lost
        clubs.insert(clubs.end(), {tie.homeId, tie.awayId});
    if (world) {
        std::set<std::string> countries;
        for (const CupState& domestic : world->cups) {
            if (domestic.countryId.empty() || IsSuperCup(&domestic)) continue;
            for (const std::string& club : clubs)
                if (TakesPart(domestic, club)) countries.insert(domestic.countryId);
        }
        for (const std::string& country : countries)
            AddCupsOf(busy, country, seasonWeeks, continental, *world);
    }
    const int target = std::clamp(ContinentalCalendar::WeekOf(season, 8, 13), 2, last);
    for (int week = target; week <= last; ++week)
        if (!busy.Has(week)) return week;
    return target;
}

}  // namespace SuperCupService
