// How long a week's news takes in the twentieth season: the columns that are written at its end,
// and the page that the hero reads.
#include <fmt/format.h>

#include <algorithm>
#include <memory>

#include "Flow/Hero.h"
#include "Flow/News/News.h"
#include "Flow/News/Social.h"
#include "GameContent.h"
#include "Players/CareerPlayer.h"
#include "Press/PressColumnService.h"
#include "Timing.h"

namespace {

constexpr int kSeasons = 19;
constexpr double kMeanBudget = 1, kMostBudget = 5;

struct Cost {
    double sum = 0, most = 0;
    void Add(double ms) {
        sum += ms;
        most = std::max(most, ms);
    }
};

}  // namespace

// Of several men the first who still plays in his twentieth season.
static std::unique_ptr<CareerPlayer> Veteran(const Content& content) {
    for (int seed = 7;; ++seed) {
        auto player = std::make_unique<CareerPlayer>(content, *FindWay("sensible"),
                                                     CareerPlayer::Start{.seed = seed});
        player->LiveSeasons(kSeasons);
        if (!player->Open().hero.retired) return player;
    }
}

int main() {
    const std::unique_ptr<const Content> content = GameContent();
    const std::unique_ptr<CareerPlayer> veteran = Veteran(*content);
    CareerPlayer& player = *veteran;

    Cost columns, news, feed, week;
    int weeks = 0;
    player.onWeek = [&](Career& career) {
        ++weeks;
        // The pass of this week is made once more.
        PressColumnState& state = career.data.world.columns;
        const PressColumnState before = state;
        state.week = -1;
        const int today = before.week;
        const double pass = Milliseconds([&] {
            PressColumnService::WeekEnd(GameFlow::NewsroomOf(career), today,
                                        GameFlow::HeroOvr(career));
        });
        state = before;
        const double read = Milliseconds([&] { GameFlow::WeekNews(career); });
        const double network = Milliseconds([&] { GameFlow::SocialFeed(career); });
        columns.Add(pass);
        news.Add(read);
        feed.Add(network);
        week.Add(pass + read);
    };
    player.LiveSeasons(1);

    fmt::print("{:>10} {:>9} {:>9}\n", "", "mean, ms", "most, ms");
    for (const auto& [name, cost] :
         {std::pair{"columns", columns}, {"news", news}, {"network", feed}, {"week", week}})
        fmt::print("{:>10} {:>9.2f} {:>9.2f}\n", name, cost.sum / weeks, cost.most);
    fmt::print("a week's news: budget {:.0f} ms on average, {:.0f} ms at most\n", kMeanBudget,
               kMostBudget);
    return week.sum / weeks > kMeanBudget || week.most > kMostBudget;
}
