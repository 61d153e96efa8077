// How long the whole world takes for a week, for a season and for the turn into the next one.
#include <fmt/format.h>

#include <algorithm>

#include "Data/Content.h"
#include "Flow/World/PlayedWorld.h"
#include "Platform/Json.h"
#include "Platform/Resources.h"
#include "Timing.h"

namespace {

constexpr double kSeasonBudget = 1000, kWeekBudget = 15, kTurnBudget = 200, kSaveBudget = 6;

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
    for (int season = 1; season <= 10; ++season) {
        double weeks = 0, week = 0;
        for (int number = 1; number <= world.Weeks(); ++number) {
            const double spent = Milliseconds([&] { world.PlayWeek(number); });
            weeks += spent;
            week = std::max(week, spent);
        }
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
    return longestSeason > kSeasonBudget || longestWeek > kWeekBudget ||
           longestTurn > kTurnBudget || static_cast<double>(bytes) / 1e6 > kSaveBudget;
}
