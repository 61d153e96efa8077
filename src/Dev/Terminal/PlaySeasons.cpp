#include <fmt/format.h>

#include "Dev/Terminal/Ask.h"
#include "Dev/Terminal/Terminal.h"
#include "Platform/Text.h"
#include "Players/PlayedWorld.h"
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
    for (const ClubStanding& row : LeagueService::SortedTable(ctx, division))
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
    const CountryDef* country = CountryNamed(content, countryId);
    if (!country) return 1;
    PlayedWorld world(content.world, content.balance, content.nameBank, seed);
    for (; world.season <= seasons; world.Turn()) {
        world.PlaySeason();
        const WorldContext ctx = world.Run(1).ctx;
        fmt::print("\n==== {} ====\n", SeasonService::SeasonLabel(world.season));
        for (const LeagueState& division : world.state.divisions)
            if (ctx.CountryOfClub(division.clubIds.front()) == country) ShowDivision(ctx, division);
        ShowCups(ctx, countryId);
    }
    return 0;
}
