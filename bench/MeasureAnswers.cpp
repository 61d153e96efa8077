// Whether one kind of answer always wins: the same careers, but for what the hero says and does.
#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "AnyStart.h"
#include "GameContent.h"
#include "Players/CareerPlayer.h"

namespace {

constexpr int kCareers = 30, kSeasons = 8;

constexpr const char* kFigures[] = {"energy", "morale",     "coach",   "team", "fans",
                                    "family", "reputation", "ability", "money"};
using Figures = std::array<double, std::size(kFigures)>;

constexpr WayToPlay kWays[] = {
    {"kind", ChoicePolicy::Balanced, WayToPlay::Answers::Kind},
    {"bold", ChoicePolicy::Balanced, WayToPlay::Answers::Bold},
    {"sensible", ChoicePolicy::Balanced, WayToPlay::Answers::Best},
};

Figures FiguresOf(const Career& career) {
    const CareerState& state = career.state;
    const PlayerState& hero = career.hero;
    return {static_cast<double>(hero.energy),
            static_cast<double>(hero.morale),
            static_cast<double>(state.coachTrust),
            static_cast<double>(state.teamTrust),
            static_cast<double>(state.fanTrust),
            static_cast<double>(hero.relations.parents),
            static_cast<double>(hero.reputation),
            state.history.empty() ? 0 : static_cast<double>(state.history.back().ovr),
            static_cast<double>(hero.money)};
}

// The average week of all careers.
Figures Live(const Content& content, const WayToPlay& way, int careers, int seasons) {
    Figures sum{};
    double weeks = 0;
    for (int seed = 1; seed <= careers; ++seed) {
        CareerPlayer player(content, way, AnyStart(content, seed, 5));
        player.onWeek = [&](Career& career) {
            const Figures now = FiguresOf(career);
            for (size_t i = 0; i < sum.size(); ++i)
                sum[i] += now[i];
            ++weeks;
        };
        player.LiveSeasons(seasons);
    }
    for (double& figure : sum)
        figure /= weeks;
    return sum;
}

}  // namespace

int main(int count, char** values) {
    const std::unique_ptr<const Content> content = GameContent();
    const int careers = count > 1 ? std::stoi(values[1]) : kCareers;
    const int seasons = count > 2 ? std::stoi(values[2]) : kSeasons;
    std::array<Figures, std::size(kWays)> lives;
    fmt::print("{:8}", "");
    for (const char* figure : kFigures)
        fmt::print(" {:>10}", figure);
    for (size_t way = 0; way < lives.size(); ++way) {
        lives[way] = Live(*content, kWays[way], careers, seasons);
        fmt::print("\n{:8}", kWays[way].name);
        for (double figure : lives[way])
            fmt::print(" {:>10.2f}", figure);
    }
    const Figures &kind = lives[0], &bold = lives[1];
    const bool kindWins =
        std::equal(kind.begin(), kind.end(), bold.begin(), std::greater_equal<>());
    const bool boldWins =
        std::equal(bold.begin(), bold.end(), kind.begin(), std::greater_equal<>());
    fmt::print("\n{}\n", kindWins   ? "the kind have more of everything"
                         : boldWins ? "the bold have more of everything"
                                    : "each has more of something");
    return kindWins || boldWins;
}
