#include <fmt/format.h>

#include "Dev/Terminal/Terminal.h"
#include "Flow/WorldSeason.h"
#include "Platform/Random.h"
#include "Platform/Text.h"
#include "Records/World.h"
#include "Season/LeagueService.h"
#include "World/ScorerService.h"

namespace {

// Pads by letters, not by bytes.
std::string Padded(std::string text, size_t width) {
    const size_t length = Text::Length(text);
    return length < width ? text + std::string(width - length, ' ') : text;
}

void ShowDivision(const WorldContext& ctx, const LeagueState& division) {
    fmt::print("\n{}\n", ctx.DivisionName(division.leagueId));
    int place = 0;
    for (const ClubStanding& row : LeagueService::SortedTable(division))
        fmt::print("{:>3}  {} {:>2} {:>2} {:>2} {:>2}  {:>3}:{:<3} {:>3}\n", ++place,
                   Padded(ctx.ClubName(row.clubId), 34), row.played, row.won, row.drawn, row.lost,
                   row.goalsFor, row.goalsAgainst, row.points);
    for (const ScorerState* scorer : ScorerService::TopScorers(*ctx.world, division, 3))
        fmt::print("     {} ({}) {}\n", scorer->name, ctx.ClubName(scorer->clubId), scorer->goals);
}

void ShowCups(const WorldContext& ctx, const std::string& countryId) {
    fmt::print("\n");
    for (const CupState& cup : ctx.world->cups)
        if (cup.countryId.empty() || cup.countryId == countryId)
            fmt::print("{}: {}\n", WorldContext::CupName(&cup), ctx.ClubName(cup.winnerId));
}

}  // namespace

int Terminal::PlaySeasons(const Content& content, const std::string& countryId, int seasons,
                          int seed) {
    const CountryDef* country = content.world.FindCountry(countryId);
    if (!country || !country->HasLeagues()) {
        fmt::print(stderr, "There are no leagues in \"{}\". There are in:", countryId);
        for (const CountryDef& one : content.world.countries)
            if (one.HasLeagues()) fmt::print(stderr, " {}", one.id);
        fmt::print(stderr, "\n");
        return 1;
    }
    Random random(seed);
    WorldState world =
        SeasonTurn::NewWorld(content.world, content.balance, content.nameBank, random);
    WorldSeason run{{&content.world, &world}, content.balance, content.nameBank, random};
    for (; run.season <= seasons; ++run.season) {
        for (run.matchWeek = 1; run.matchWeek <= SeasonRounds::SeasonWeeks(run); ++run.matchWeek) {
            SeasonCups::ResolveRounds(run);
            SeasonRounds::PlayMidweek(run);
            SeasonRounds::PlayWeekend(run);
        }
        fmt::print("\n==== {} ====\n", SeasonService::SeasonLabel(run.season));
        for (const LeagueState& division : world.divisions)
            if (run.ctx.CountryOfClub(division.clubIds.front()) == country)
                ShowDivision(run.ctx, division);
        ShowCups(run.ctx, countryId);
        run.matchWeek = 1;
        SeasonTurn::CapturePlaces(run);
        SeasonTurn::RollOver(run, nullptr, nullptr);
        WorldSeason next = run;
        ++next.season;
        SeasonTurn::Summer(next, nullptr, "");
    }
    return 0;
}
