#include "Season/NationalPlaces.h"

#include <algorithm>
#include <tuple>

#include "Context/WorldContext.h"
#include "Data/WorldDef.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Records/League.h"
#include "Season/LeagueService.h"
#include "Season/NationalCampaigns.h"

namespace NationalPlaces {

using enum Confederation;

namespace {

// Groups have four or five countries: only what they won per match can be compared.
auto MeritsPerMatch(const ClubStanding& row) {
    const auto perMatch = [&](int value) {
        return static_cast<double>(value) / std::max(1, row.played);
    };
    return std::tuple(perMatch(row.points), perMatch(row.GoalDifference()), perMatch(row.goalsFor));
}

// All winners first, then all seconds: each place by what it won per match.
Ids Ranking(const WorldContext& ctx, const Tables& groups) {
    std::vector<LeagueService::Table> tables;
    size_t places = 0;
    for (const LeagueState* group : groups) {
        tables.push_back(LeagueService::SortedTable(ctx, *group));
        places = std::max(places, tables.back().size());
    }
    Ids ranking;
    for (size_t place = 0; place < places; ++place) {
        LeagueService::Table rows;
        for (const LeagueService::Table& table : tables)
            if (place < table.size()) rows.push_back(table[place]);
        std::stable_sort(rows.begin(), rows.end(),
                         [](const ClubStanding& a, const ClubStanding& b) {
                             return MeritsPerMatch(a) > MeritsPerMatch(b);
                         });
        for (const ClubStanding& row : rows)
            ranking.push_back(row.clubId);
    }
    return ranking;
}

// A confederation's qualifying groups.
struct Race {
    Confederation confederation;
    Tables groups;
};

std::vector<Race> RacesOf(const Tables& tables, const WorldDef& definition) {
    std::vector<Race> races;
    for (LeagueState* table : tables) {
        const CountryDef* country =
            table->clubIds.empty() ? nullptr : definition.FindCountry(table->clubIds[0]);
        if (!country) continue;
        Race* race = FirstOf(
            races, [&](const Race& one) { return one.confederation == country->confederation; });
        if (!race) race = &races.emplace_back(Race{country->confederation, {}});
        race->groups.push_back(table);
    }
    return races;
}

// Those who just missed it.
size_t PlayoffPlaces(Confederation confederation) {
    return confederation == Uefa ? 0 : confederation == Concacaf ? 2 : 1;
}

// They play for what is left: the strong ones win that more often.
Ids PlayoffWinners(const Ids& candidates, const WorldContext& ctx, size_t places, Random& random) {
    constexpr double kLuck = 7;
    std::vector<std::pair<float, std::string>> scores;
    for (const std::string& id : candidates) {
        const double luck = (random.NextDouble() * 2 - 1) * kLuck;
        scores.emplace_back(ctx.Strength(id) + static_cast<float>(luck), id);
    }
    std::stable_sort(scores.begin(), scores.end(),
                     [](const auto& a, const auto& b) { return a.first > b.first; });
    Ids winners;
    for (size_t i = 0; i < std::min(places, scores.size()); ++i)
        winners.push_back(scores[i].second);
    return winners;
}

}  // namespace

Ids ResolveQualified(const Tables& tables, const WorldContext& ctx, const TournamentDef& def,
                     Random& random) {
    const std::vector<Race> races = RacesOf(tables, *ctx.def);
    Ids qualified, candidates;
    for (const Race& race : races) {
        const Ids ranking = Ranking(ctx, race.groups);
        const auto slots = static_cast<size_t>(
            NationsService::SlotsFor(def, race.confederation, static_cast<int>(races.size())));
        const size_t more = PlayoffPlaces(race.confederation);
        for (size_t i = 0; i < std::min(ranking.size(), slots + more); ++i)
            (i < slots ? qualified : candidates).push_back(ranking[i]);
    }
    const auto teams = static_cast<size_t>(def.teams);
    if (qualified.size() < teams) {
        const Ids winners = PlayoffWinners(candidates, ctx, teams - qualified.size(), random);
        qualified.insert(qualified.end(), winners.begin(), winners.end());
    }
    return qualified;
}

bool IsOut(const Tables& tables, const WorldContext& ctx, const TournamentDef& def,
           const CountryDef& country) {
    const std::vector<Race> races = RacesOf(tables, *ctx.def);
    const Race* race =
        FirstOf(races, [&](const Race& one) { return one.confederation == country.confederation; });
    if (!race || !NationalCampaigns::Finished(race->groups)) return false;
    const Ids ranking = Ranking(ctx, race->groups);
    int places = NationsService::SlotsFor(def, race->confederation, static_cast<int>(races.size()));
    if (def.scope.empty())  // a continent's own tournament has no play-off
        places += static_cast<int>(PlayoffPlaces(race->confederation));
    return std::find(ranking.begin(), ranking.end(), country.id) - ranking.begin() >= places;
}

}  // namespace NationalPlaces
