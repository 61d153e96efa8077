// The first ten league matches of careers: how many he starts and his team wins, by origin.
#include <fmt/format.h>

#include <map>

#include "AnyStart.h"
#include "Deals/StartOffersService.h"
#include "Flow/CareerPlayer.h"
#include "Flow/Hero.h"
#include "GameContent.h"
#include "Match/MatchSetup.h"
#include "Season/LeagueService.h"

namespace {

constexpr int kCareers = 400, kMatches = 10;
constexpr double kFewestStarts = 7, kMostStarts = 8.5, kFewestWins = 3, kMostWins = 4.5;

struct Beginning {
    double starts = 0, played = 0, wins = 0, injured = 0, careers = 0;

    void operator+=(const Beginning& other) {
        starts += other.starts;
        played += other.played;
        wins += other.wins;
        injured += other.injured;
        careers += other.careers;
    }
    void Print(std::string_view name) const {
        fmt::print("{:<44} {:>6.0f} {:>7.1f} {:>7.1f} {:>5.1f} {:>8.1f}\n", name, careers,
                   starts / careers, played / careers, wins / careers, injured / careers);
    }
};

class Beginner : public CareerPlayer {
public:
    using CareerPlayer::CareerPlayer;

    Beginning Begin() {
        while (Table().played < kMatches) {
            begun.injured += Open().hero.injuryWeeksLeft > 0;
            LiveWeek();
        }
        begun.wins = Table().won;
        begun.careers = 1;
        return begun;
    }

protected:
    MatchResult PlayMatch(const MatchSetup& setup) override {
        if (setup.stakes) {  // of the league
            ++begun.played;
            begun.starts += setup.enterMinute < 1;
        }
        return CareerPlayer::PlayMatch(setup);
    }

private:
    const ClubStanding& Table() {
        return LeagueService::FindStanding(*GameFlow::PlayerDivision(Open()), Open().state.clubId);
    }

    Beginning begun;
};

// What his first club told him before he signed.
std::string PromiseOf(const Career& career) {
    return "\"" +
           StartOffersService::Single(career.content.world, career.state.clubId,
                                      {GameFlow::PlayerOrigin(career), GameFlow::HeroOvr(career)},
                                      career.content.balance)
               .priceLine +
           "\"";
}

}  // namespace

int main(int count, char** values) {
    const std::unique_ptr<const Content> content = GameContent();
    const int careers = count > 1 ? std::stoi(values[1]) : kCareers;
    std::map<std::string, Beginning> groups;
    for (int seed = 1; seed <= careers; ++seed) {
        CareerPlayer::Start start = AnyStart(*content, seed, 2);
        start.offer = seed / 4 % 3;
        Beginner beginner(*content, *FindWay("sensible"), start);
        const std::string promise = PromiseOf(beginner.Open());
        const Beginning begun = beginner.Begin();
        const size_t divisions = content->world.FindCountry(start.countryId)->divisions.size();
        for (const std::string& group :
             {std::string("all"), "from " + start.originId, "as " + start.positionId, promise,
              fmt::format("{} divisions", divisions)})
            groups[group] += begun;
    }
    fmt::print("{:<44} {:>6} {:>7} {:>7} {:>5} {:>8}\n", "of ten matches", "heroes", "starts",
               "played", "wins", "injured");
    for (const auto& [name, group] : groups)
        group.Print(name);
    const Beginning& all = groups["all"];
    const double starts = all.starts / all.careers, wins = all.wins / all.careers;
    fmt::print("\nhe starts {:.1f} of {} to {}, his team wins {:.1f} of {} to {}\n", starts,
               kFewestStarts, kMostStarts, wins, kFewestWins, kMostWins);
    return starts < kFewestStarts || starts > kMostStarts || wins < kFewestWins || wins > kMostWins;
}
