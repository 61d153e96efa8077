// Whole careers to their end, four ways to play: the figures that a career is balanced by.
// Behind each figure stands what chance alone moves it by; twice as much is a change.
//   ./measure lives 40        forty careers each
//   ./measure lives 40 1001   others: those from seed 1001 on
#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numeric>
#include <utility>

#include "AnyStart.h"
#include "Bands.h"
#include "Flow/SeasonEnd/Ending.h"
#include "GameContent.h"
#include "Honours/CareerVerdict.h"
#include "Life/RelationsService.h"
#include "Life/StaffService.h"
#include "Match/MatchResult.h"
#include "Match/MatchSetup.h"
#include "OnAllCores.h"
#include "Press/SocialService.h"

namespace {

constexpr int kCareers = 40, kLongest = 24;
constexpr std::string_view kWays[] = {"sensible", "casual", "ambitious", "never stops"};
constexpr int kWayCount = static_cast<int>(std::size(kWays));

struct Year {
    int way = 0;  // of kWays
    int age = 0, season = 0, ovr = 0, starts = 0, league = 0, won = 0, goals = 0;
    int injuredWeeks = 0, benchedRounds = 0;
    int months = 0;   // of which he was the best player
    double mood = 0, energy = 0;  // of a hundred, on average
    int64_t wage = 0, money = 0;
    size_t position = 0;
    bool goldenBoot = false;
};
struct Life {
    int way = 0;
    size_t position = 0;
    bool legend = false;
    int endsAt = 0, goldenBalls = 0, achievements = 0, situations = 0, different = 0;
    int children = 0, helpers = 0;  // the most that he had at once
    double together = 0;            // weeks with a partner, of a hundred
    int64_t money = 0;
    double followers = 0;  // at the end, for each that his name stood for at its best
};
struct Told {
    bool isLife = false;
    Year year;
    Life life;
};

class Watched : public CareerPlayer {
public:
    using CareerPlayer::CareerPlayer;
    Year year;
    int weeks = 0, together = 0, helpers = 0;

    void LiveYear() {
        const int before = weeks;
        LiveSeasons(1);
        year.mood /= std::max(1, weeks - before);
        year.energy /= std::max(1, weeks - before);
    }
    void WeekPassed() override {
        const PlayerState& hero = Open().hero;
        const int benched = Open().state.benchWeeksInRow;
        year.injuredWeeks += hero.injuryWeeksLeft > 0;
        year.benchedRounds += benched > std::exchange(benchedBefore, benched);
        year.mood += 100 * static_cast<double>(hero.morale);
        year.energy += 100 * static_cast<double>(hero.energy);
        together += hero.relations.stage != RelationsStage::None;
        helpers = std::max(helpers, StaffService::HiredCount(hero, content.lifestyle));
        ++weeks;
        CareerPlayer::WeekPassed();
    }

protected:
    MatchResult PlayMatch(const MatchSetup& setup) override {
        const MatchResult result = CareerPlayer::PlayMatch(setup);
        year.starts += setup.enterMinute < 1;
        year.league += setup.stakes != nullptr;
        year.won += setup.stakes && result.outcome == MatchOutcome::Win;
        return result;
    }

private:
    int benchedBefore = 0;
};

int MonthsWon(const Career& career) {
    const auto& months = career.state.monthlyAwards.history;
    return static_cast<int>(std::count_if(months.begin(), months.end(),
                                          [](const auto& month) { return month.winner.isPlayer; }));
}

Life LifeOf(Watched& player) {
    const Career& career = player.Open();
    Life life{.endsAt = career.hero.ageYears,
              .children = RelationsService::ChildCount(career.hero.relations),
              .helpers = player.helpers,
              .together = 100.0 * player.together / std::max(1, player.weeks),
              .money = career.hero.money};
    life.legend = GameFlow::VerdictOf(career).rank == CareerRank::Legend;
    life.followers = static_cast<double>(career.hero.social.followers) /
                     SocialService::BaseFollowers(career.hero.peakReputation);
    for (const EventStamp& event : career.state.recentEvents)
        life.situations += std::max(1, event.count);
    for (const SeasonRecord& season : career.state.history)
        life.goldenBalls += season.ballonDor;
    life.different = static_cast<int>(career.state.recentEvents.size());
    life.achievements = static_cast<int>(career.hero.unlockedAchievementIds.size());
    return life;
}

void Live(const Content& content, int seed, int way, const std::function<void(const Told&)>& tell) {
    const CareerPlayer::Start start = AnyStart(content, seed, 1);
    const auto position =
        static_cast<size_t>(content.FindPosition(start.positionId) - content.positions.data());
    Watched player(content, *FindWay(kWays[way]), start);
    int months = 0;
    for (int season = 1; season <= kLongest && !player.Open().hero.retired; ++season) {
        player.year = {
            .way = way, .age = player.Open().hero.ageYears, .season = season, .position = position};
        player.LiveYear();
        const Career& career = player.Open();
        if (std::ssize(career.state.history) < season) break;
        const SeasonRecord& record = career.state.history.back();
        Year& year = player.year;
        year.ovr = record.ovr;
        year.goals = record.goals;
        year.goldenBoot = record.goldenBoot;
        year.wage = career.state.wagePerWeek;
        year.money = career.hero.money;
        year.months = MonthsWon(career) - std::exchange(months, MonthsWon(career));
        tell({.year = year});
    }
    Life life = LifeOf(player);
    life.way = way;
    life.position = position;
    tell({.isLife = true, .life = life});
}

class Lives {
public:
    explicit Lives(const Content& content) : content(content) {}

    void Add(const Told& told) {
        if (told.isLife)
            lives.push_back(told.life);
        else
            years.push_back(told.year);
    }

    void Print() const {
        fmt::print("{:<52} {:>14}", "", "wanted");
        for (const std::string_view way : kWays)
            fmt::print(" {:>14}", way);
        fmt::print("\n");
        PrintBeginning();
        PrintAges();
        PrintStars();
        PrintEnds();
        PrintCompany();
    }

    // Those who use all that the game offers don't live alone.
    void KeepCompany(Bands& bands) const {
        const auto keep = [&](std::string_view what, double least, bool (*has)(const Life&)) {
            double count = 0, having = 0;
            for (const Life& life : lives) {
                if (FindWay(kWays[life.way])->living == Living::Ignores) continue;
                ++count;
                having += has(life);
            }
            bands.Keep(what, 100 * having / std::max(1.0, count), least, 100);
        };
        keep("casual and ambitious: lived with a partner, of a hundred", 90,
             [](const Life& life) { return life.together > 0; });
        keep("the same: have children", 80, [](const Life& life) { return life.children > 0; });
        keep("the same: had helpers", 90, [](const Life& life) { return life.helpers > 0; });
    }

private:
    void PrintBeginning() const {
        for (const auto& [season, starts, won, ovr] :
             {std::tuple{1, "29", "43", "47"}, {2, "36", "45", "52"}}) {
            const auto in = [season = season](const Year& year) { return year.season == season; };
            const auto plays = [in](const Year& year) { return in(year) && year.league > 0; };
            const std::string head = fmt::format("season {}: ", season);
            Row(years, head + "starts", starts, in, [](const Year& year) { return year.starts; });
            Row(years, head + "won of a hundred league matches", won, plays,
                [](const Year& year) { return 100.0 * year.won / year.league; });
            Row(years, head + "OVR", ovr, in, [](const Year& year) { return year.ovr; });
        }
    }

    void PrintAges() const {
        const auto at = [](int age) { return [age](const Year& year) { return year.age == age; }; };
        for (const auto& [age, wanted] :
             {std::pair{28, "79, 82 at most"}, {32, "78"}, {34, "75"}, {36, "70"}})
            Row(years, fmt::format("OVR at {}, of those who still play", age), wanted, at(age),
                [](const Year& year) { return year.ovr; });
        Row(years, "weeks injured at 28", "6", at(28),
            [](const Year& year) { return year.injuredWeeks; });
        Row(
            years, "mood, of a hundred", "better", [](const Year&) { return true; },
            [](const Year& year) { return year.mood; });
        Row(
            years, "energy, of a hundred", "", [](const Year&) { return true; },
            [](const Year& year) { return year.energy; });
        Row(
            years, "rounds on the bench, a season from 33 on", "few",
            [](const Year& year) { return year.age >= 33; },
            [](const Year& year) { return year.benchedRounds; });
        Row(
            years, "weekly wage at 28, thousands", "135", at(28),
            [](const Year& year) { return static_cast<double>(year.wage) / 1e3; }, Median);
        Row(
            years, "saved at 32, millions", "50 at 35", at(32),
            [](const Year& year) { return static_cast<double>(year.money) / 1e6; }, Median);
    }

    void PrintStars() const {
        const auto star = [](const Year& year) { return year.ovr >= 79 && year.ovr <= 83; };
        const auto shoots = [&](const Year& year) { return IdOf(year) == "st" && star(year); };
        const auto holds = [&](const Year& year) {
            return (IdOf(year) == "cb" || IdOf(year) == "defensive_mid") && star(year);
        };
        Row(years, "strikers of 79 to 83: goals", "27", shoots,
            [](const Year& year) { return year.goals; });
        Row(years, "the same: golden boots in a hundred seasons", "58", shoots,
            [](const Year& year) { return 100 * year.goldenBoot; });
        Row(years, "CB, DM of 79 to 83: player of the month, a season", "0.2", holds,
            [](const Year& year) { return year.months; });
    }

    void PrintEnds() const {
        const auto all = [](const Life&) { return true; };
        Row(lives, "won the golden ball, of a hundred", "20, 50, 80", all,
            [](const Life& life) { return 100 * (life.goldenBalls > 0); });
        const auto balls = [](const Life& life) { return life.goldenBalls; };
        Row(lives, "golden balls", "0, 1, 3", all, balls);
        Row(lives, "more than six of them, of a hundred", "0, 0, 10", all,
            [](const Life& life) { return 100 * (life.goldenBalls > 6); });
        for (const PositionDef& position : content.positions)
            Row(
                lives, "golden balls, " + position.shortName, "ambitious 2 to 4",
                [&](const Life& life) { return IdOf(life) == position.id; }, balls);
        Row(lives, "legends, of a hundred", "20, 50, 80", all,
            [](const Life& life) { return 100 * life.legend; });
        Row(lives, "age at the end", "33 to 38", all, [](const Life& life) { return life.endsAt; });
        Row(
            lives, "money at the end, millions", "85", all,
            [](const Life& life) { return static_cast<double>(life.money) / 1e6; }, Median);
        Row(lives, "followers, for each that his name stood for", "near 1", all,
            [](const Life& life) { return life.followers; });
        const auto achievements = [](const Life& life) { return life.achievements; };
        Row(lives, fmt::format("achievements, of {}", content.achievements.size()), "55 to 75", all,
            achievements);
        Row(lives, "fewest achievements", "", all, achievements, Least);
        Row(lives, "most achievements", "", all, achievements, Most);
        Row(lives, "situations", "", all, [](const Life& life) { return life.situations; });
        Row(lives, "different ones", "nearly all", all,
            [](const Life& life) { return life.different; });
    }

    void PrintCompany() const {
        const auto all = [](const Life&) { return true; };
        Row(lives, "weeks with a partner, of a hundred", "most", all,
            [](const Life& life) { return life.together; });
        Row(lives, "children", "1 to 3", all, [](const Life& life) { return life.children; });
        Row(lives, "helpers at once", "several", all,
            [](const Life& life) { return life.helpers; });
    }

    template <class Record>
    const std::string& IdOf(const Record& record) const {
        return content.positions[record.position].id;
    }

    struct Middle {
        double value = 0, chance = 0;
    };

    // Of those that fit, for each way to play. Money is told by its median: a few earn it all.
    template <class Record, class Fits, class Value>
    static void Row(const std::vector<Record>& records, std::string_view name,
                    std::string_view wanted, const Fits& fits, const Value& value,
                    Middle (*middle)(std::vector<double>) = Mean) {
        fmt::print("{:<52} {:>14}", name, wanted);
        for (int way = 0; way < kWayCount; ++way) {
            std::vector<double> values;
            for (const Record& record : records)
                if (record.way == way && fits(record))
                    values.push_back(static_cast<double>(value(record)));
            if (values.size() < 2) {
                fmt::print(" {:>14}", "-");
                continue;
            }
            const Middle told = middle(std::move(values));
            fmt::print(" {:>8.1f} ±{:<4.1f}", told.value, told.chance);
        }
        fmt::print("\n");
    }
    static Middle Mean(std::vector<double> values) {
        const auto count = static_cast<double>(values.size());
        const double mean = std::accumulate(values.begin(), values.end(), 0.0) / count;
        double squares = 0;
        for (const double value : values)
            squares += (value - mean) * (value - mean);
        return {mean, std::sqrt(squares / (count - 1) / count)};
    }
    static Middle Median(std::vector<double> values) {
        std::sort(values.begin(), values.end());
        const auto count = static_cast<double>(values.size());
        const auto at = [&](double place) {
            return values[static_cast<size_t>(std::clamp(place, 0.0, count - 1))];
        };
        const double half = std::sqrt(count) / 2;
        return {at(count / 2), (at(count / 2 + half) - at(count / 2 - half)) / 2};
    }

    static Middle Least(std::vector<double> values) {
        return {*std::min_element(values.begin(), values.end())};
    }
    static Middle Most(std::vector<double> values) {
        return {*std::max_element(values.begin(), values.end())};
    }

    const Content& content;
    std::vector<Year> years;
    std::vector<Life> lives;
};

}  // namespace

int main(int count, char** values) {
    const std::unique_ptr<const Content> content = GameContent();
    const int careers = count > 1 ? std::stoi(values[1]) : kCareers;
    const int first = count > 2 ? std::stoi(values[2]) : 1;
    Lives lives(*content);
    const int failed = OnAllCores<Told>(
        kWayCount * careers,
        [&](int job, const auto& tell) {
            Live(*content, first + job / kWayCount, job % kWayCount, tell);
        },
        [&](const Told& told) { lives.Add(told); });
    lives.Print();
    fmt::print("\n");
    Bands bands;
    lives.KeepCompany(bands);
    bands.Keep("careers failed", failed, 0, 0);
    return bands.left;
}
