// How long the whole world takes for a week, for a season and for the turn into the next one, and
// how even its leagues are.
#include <fmt/format.h>

#include <algorithm>
#include <map>

#include "Data/Content.h"
#include "Platform/Json.h"
#include "Platform/Resources.h"
#include "Players/PlayedWorld.h"
#include "Season/LeagueService.h"
#include "Season/SeasonService.h"
#include "Timing.h"

namespace {

constexpr double kSeasonBudget = 300, kWeekBudget = 15, kTurnBudget = 100, kSaveBudget = 6;
constexpr int kSeasons = 10, kWorlds = 4;

// Points of the first and the last club in countries of one division, as if all played 38 matches.
// Beginners start at the last ones, which must win now and then.
class Evenness {
public:
    void Add(const WorldContext& ctx) {
        for (const CountryDef& country : ctx.def->countries) {
            if (country.divisions.size() != 1) continue;
            const auto states = SeasonService::TierStates(*ctx.world, &country.divisions[0]);
            const auto table = LeagueService::CombinedTable(ctx, {states.begin(), states.end()});
            const auto points = [](const ClubStanding& row) {
                return 38.0 * row.points / std::max(1, row.played);
            };
            Ends& ends = countries[country.id];
            ++ends.seasons;
            ends.first += points(table.front());
            ends.last += points(table.back());
        }
    }

    // False when they are too lopsided, or too even to have favourites.
    bool Print() const {
        double first = 0, last = 0;
        bool even = true;
        for (const auto& [country, ends] : countries) {
            const double worst = ends.last / ends.seasons;
            first += ends.first / ends.seasons;
            last += worst;
            if (worst >= kLeastOfOne && worst <= kMostOfOne) continue;
            even = false;
            fmt::print("{}: the last club ends on {:.0f} points\n", country, worst);
        }
        const auto count = static_cast<double>(countries.size());
        fmt::print(
            "countries of one division: {:.0f} points of 38 matches for the first club, "
            "{:.0f} of {:.0f} to {:.0f} for the last\n",
            first / count, last / count, kLeast, kMost);
        return even && last / count >= kLeast && last / count <= kMost;
    }

private:
    static constexpr double kLeast = 20, kMost = 25, kLeastOfOne = 15, kMostOfOne = 30;
    struct Ends {
        double seasons = 0, first = 0, last = 0;
    };
    std::map<std::string, Ends> countries;
};

}  // namespace

int main() {
    Resources::UseFolder(CONTENT_FOLDER);
    std::vector<std::string> problems;
    const std::unique_ptr<const Content> content = LoadContent(problems);

    PlayedWorld world(content->world, content->balance, content->nameBank, 1);
    double longestSeason = 0, longestWeek = 0, longestTurn = 0;
    fmt::print("{:>6} {:>11} {:>17} {:>11} {:>9}\n", "season", "weeks, ms", "longest week, ms",
               "turn, ms", "save, MB");
    size_t bytes = 0;
    Evenness evenness;
    for (int season = 1; season <= kSeasons; ++season) {
        double weeks = 0, week = 0;
        for (int number = 1; number <= world.Weeks(); ++number) {
            const double spent = Milliseconds([&] { world.PlayWeek(number); });
            weeks += spent;
            week = std::max(week, spent);
        }
        evenness.Add(world.Run(1).ctx);
        const double turn = Milliseconds([&] { world.Turn(); });
        bytes = WriteJson(world.state).size();
        fmt::print("{:>6} {:>11.0f} {:>17.1f} {:>11.0f} {:>9.1f}\n", season, weeks, week, turn,
                   static_cast<double>(bytes) / 1e6);
        longestSeason = std::max(longestSeason, weeks + turn);
        longestWeek = std::max(longestWeek, week);
        longestTurn = std::max(longestTurn, turn);
    }
    fmt::print(
        "longest season {:.0f} ms of {:.0f}, week {:.1f} ms of {:.0f}, turn {:.0f} ms of {:.0f}\n",
        longestSeason, kSeasonBudget, longestWeek, kWeekBudget, longestTurn, kTurnBudget);
    // A weak club stays weak for years: in one world chance alone makes some league lopsided.
    for (int seed = 2; seed <= kWorlds; ++seed) {
        PlayedWorld other(content->world, content->balance, content->nameBank, seed);
        while (other.season <= kSeasons) {
            other.PlaySeason();
            evenness.Add(other.Run(1).ctx);
            other.Turn();
        }
    }
    const bool even = evenness.Print();
    return !even || longestSeason > kSeasonBudget || longestWeek > kWeekBudget ||
           longestTurn > kTurnBudget || static_cast<double>(bytes) / 1e6 > kSaveBudget;
}
