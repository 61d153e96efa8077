#include "Season/NationsService.h"

#include <algorithm>
#include <map>

#include "Context/LeagueIds.h"
#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Core/Localization.h"
#include "Data/NamePackService.h"
#include "Data/WorldDef.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Records/Cup.h"
#include "Records/National.h"
#include "Season/CupService.h"

namespace NationsService {

using enum Confederation;

// ---- The catalogue ----

const std::vector<TournamentDef>& All() {
    static const std::vector<TournamentDef> all = {
        // id, name, scope, teams, best thirds, period, offset
        {"nt_world", "Чемпионат мира", {}, 48, 8, 4, 0},
        {"nt_euro", "Чемпионат Европы", {Uefa}, 24, 4, 4, 2},
        {"nt_copa", "Кубок Америки", {Conmebol, Concacaf}, 16, 0, 4, 2, false},
        {"nt_afcon", "Кубок Африки", {Caf}, 16, 0, 2, 1},
        {"nt_asian", "Кубок Азии", {Afc}, 16, 0, 4, 3},
        {"nt_ofc", "Кубок наций Океании", {Ofc}, 8, 0, 4, 1},
    };
    return all;
}

const TournamentDef* FindDef(std::string_view id) {
    return FindById(All(), id);
}

int FinalsYear(int season) {
    return SeasonService::Year(season) + 1;
}

static std::string NameOf(const std::string& id, const std::string& displayName) {
    return NamePackService::Resolve(id, L::T(displayName));
}
std::string NameOf(const TournamentDef& def) {
    return NameOf(def.id, def.displayName);
}
std::string NameOf(const NationalTournamentRecord& played) {
    return NameOf(played.tournamentId, played.displayName);
}
std::string TitleOf(const NationalTournamentRecord& played) {
    return NameOf(played) + " " + std::to_string(FinalsYear(played.season));
}

const std::vector<Confederation>& ConfederationsOf(const TournamentDef& def) {
    static const std::vector<Confederation> world = {Uefa, Conmebol, Concacaf, Caf, Afc, Ofc};
    return def.scope.empty() ? world : def.scope;
}

bool InScope(const TournamentDef& def, const CountryDef* country) {
    return country && Contains(ConfederationsOf(def), country->confederation);
}

// ---- Who plays ----

Tables TablesOf(StableList<LeagueState>& qualifying, const TournamentDef& def) {
    const std::string prefix = def.id + "_q_";
    Tables tables;
    for (LeagueState& table : qualifying)
        if (table.leagueId.starts_with(prefix)) tables.push_back(&table);
    return tables;
}

int SlotsFor(const TournamentDef& def, Confederation confederation, int confederations) {
    static const std::map<Confederation, int> world = {{Uefa, 16},    {Caf, 9},      {Afc, 8},
                                                       {Conmebol, 6}, {Concacaf, 6}, {Ofc, 1}};
    if (def.scope.empty()) return world.at(confederation);
    return def.teams / std::max(1, confederations);
}

Ids CopaParticipants(const WorldContext& ctx, const TournamentDef& def) {
    Ids hosts, guests;
    for (const CountryDef& country : ctx.def->countries) {
        if (country.confederation == Conmebol) hosts.push_back(country.id);
        if (country.confederation == Concacaf) guests.push_back(country.id);
    }
    for (std::string& guest : ctx.StrongestFirst(std::move(guests)))
        if (hosts.size() < static_cast<size_t>(def.teams)) hosts.push_back(std::move(guest));
    return hosts;
}

std::optional<CupState> CreateFinals(const TournamentDef& def, Ids participants,
                                     const WorldContext& ctx, int season, Random& random) {
    participants = ctx.StrongestFirst(std::move(participants));
    const auto size = static_cast<size_t>(def.groupSize);
    const size_t groups = std::min(participants.size(), static_cast<size_t>(def.teams)) / size;
    if (groups < 2) return {};
    CupState cup;
    cup.cupId = def.id;
    cup.displayName = def.displayName;
    cup.season = season;
    cup.groupSize = def.groupSize;
    cup.advancePerGroup = def.advancePerGroup;
    cup.advanceBestThirds = def.bestThirds;
    cup.started = true;
    for (size_t pot = 0; pot < size; ++pot) {
        const auto first = participants.begin() + static_cast<std::ptrdiff_t>(pot * groups);
        Ids drawn(first, first + static_cast<std::ptrdiff_t>(groups));
        CupService::Shuffle(drawn, random);
        cup.clubIds.insert(cup.clubIds.end(), drawn.begin(), drawn.end());
    }
    CupService::StartGroupStage(cup, 1);
    return cup;
}

// ---- What it was for the hero ----

std::string ResultKey(std::string_view stored) {
    static const std::vector<std::string> keys = {
        "чемпион",       "финалист",   "групповой этап", "финал",        "полуфинал",
        "четвертьфинал", "1/8 финала", "1/16 финала",    "квалификация", "стыковые матчи"};
    if (stored.empty()) return {};
    return Localization::KeyOf(stored, keys).value_or(std::string(stored));
}

std::string ResultText(std::string_view stored) {
    return L::T(ResultKey(stored));
}

bool SecondWindowMatchDue(int playedThisWeek, bool injured, bool calledUp) {
    return calledUp && !injured && playedThisWeek == 1;
}

}  // namespace NationsService
