// A beginner's first weeks: what he wins, whether he plays as often as he was told, what training
// moves. Everybody lives them three times, each time he answers in another way. A value that only
// chance may have moved out of its band is still inside: more heroes tell more.
//   ./measure first 540        so many heroes of every position, origin and offer
//   ./measure first 540 1001   others: those from seed 1001 on
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "AnswerWay.h"
#include "AnyStart.h"
#include "Bands.h"
#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Deals/StartOffersService.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "GameContent.h"
#include "OnAllCores.h"
#include "Players/CareerPlayer.h"
#include "Season/LeagueService.h"

namespace {

constexpr int kHeroes = 540, kFirstMatches = 3, kRounds = 10;
constexpr std::pair<AnswerWay, const char*> kWays[] = {{AnswerWay::Typical, "well two in three"},
                                                       {AnswerWay::ForGoals, "for goals"},
                                                       {AnswerWay::HighestChance, "longest bar"}};
// What a first offer says of his place.
constexpr const char* kPromises[] = {"Ты сразу в основе",
                                     "Возможно, придётся подождать своей очереди",
                                     "Возьмут на вырост — год на скамье"};

// What a hero tells of his beginning.
struct Beginning {
    int way = 0, promise = 0;
    size_t position = 0, origin = 0;
    // Of his first matches
    int matches = 0, decisions = 0, won = 0, options = 0, onFloor = 0;
    int goals = 0, assists = 0, poor = 0;
    bool startsDebut = false, winsNone = false, takenOff = false;  // the first one
    // Of the first rounds of the league
    int starts = 0, played = 0, wins = 0, injured = 0;
    bool startsFirst = false;
};

class Beginner : public CareerPlayer {
public:
    Beginner(const Content& content, const Start& start, AnswerWay way)
        : CareerPlayer(content, *FindWay("sensible"), start), way(way) {}

    void Begin(Beginning& beginning) {
        begun = &beginning;
        while (Table().played < kRounds) {
            begun->injured += Open().hero.injuryWeeksLeft > 0;
            LiveWeek();
        }
        begun->wins = Table().won;
    }

protected:
    // He stays, to see what becomes of his first club's word.
    void Answer(Due due) override {
        if (due == Due::Offers && !GameFlow::MustChoose(Open()))
            GameFlow::DeclineOffers(Open());
        else
            CareerPlayer::Answer(due);
    }

    MatchResult PlayMatch(const MatchSetup& setup) override {
        const bool starts = setup.enterMinute < 1;
        if (setup.stakes) {  // of the league
            begun->startsFirst |= starts && Table().played == 0;
            ++begun->played;
            begun->starts += starts;
        }
        MatchEngine match(setup, MatchVoice::Silent);
        Random random(setup.seed);
        while (match.Phase != MatchPhase::Finished) {
            match.Advance();
            if (match.Phase != MatchPhase::AwaitingChoice) continue;
            if (begun->matches < kFirstMatches) CountOptions(match);
            match.Choose(PickAnswer(match, way, random));
        }
        if (begun->matches < kFirstMatches) CountMatch(*match.Result, starts);
        return *std::move(match.Result);
    }

private:
    const ClubStanding& Table() {
        return LeagueService::FindStanding(*GameFlow::PlayerDivision(Open()), Open().state.clubId);
    }

    // Those that read as hopeless, whatever he has trained.
    void CountOptions(const MatchEngine& match) {
        if (match.CurrentMoment->penalty) return;
        for (const MomentOption& option : match.CurrentMoment->options) {
            ++begun->options;
            begun->onFloor += option.chance < match.config.minSuccessChance + 0.01f;
        }
    }

    void CountMatch(const MatchResult& result, bool starts) {
        if (begun->matches++ == 0) {
            begun->startsDebut = starts;
            begun->winsNone = result.decisionsWon == 0;
            begun->takenOff = result.exit == MatchExit::SubbedOff;
        }
        constexpr float kPoor = 5.5f;
        begun->decisions += result.decisions;
        begun->won += result.decisionsWon;
        begun->goals += result.playerGoals;
        begun->assists += result.playerAssists;
        begun->poor += result.rating < kPoor;
    }

    const AnswerWay way;
    Beginning* begun = nullptr;
};

int PromiseOf(const Career& career) {
    const std::string line =
        StartOffersService::Single(career.content.world, career.state.clubId,
                                   {GameFlow::PlayerOrigin(career), GameFlow::HeroOvr(career)},
                                   career.content.balance)
            .priceLine;
    const auto* found = std::find_if(std::begin(kPromises), std::end(kPromises),
                                     [&](const char* promise) { return L::T(promise) == line; });
    if (found == std::end(kPromises)) throw std::logic_error("an unknown promise: " + line);
    return static_cast<int>(found - kPromises);
}

struct Sum {
    double heroes = 0, matches = 0, decisions = 0, won = 0, options = 0, onFloor = 0;
    double goals = 0, assists = 0, poor = 0, debuts = 0, none = 0, off = 0, scored = 0;
    double starts = 0, played = 0, wins = 0, injured = 0, startsFirst = 0, playsAll = 0;
    double startsSquared = 0, playedSquared = 0;

    void Add(const Beginning& one) {
        ++heroes;
        matches += one.matches;
        decisions += one.decisions;
        won += one.won;
        options += one.options;
        onFloor += one.onFloor;
        goals += one.goals;
        assists += one.assists;
        poor += one.poor;
        debuts += one.startsDebut;
        none += one.startsDebut && one.winsNone;
        off += one.startsDebut && one.takenOff;
        scored += one.goals + one.assists > 0;
        starts += one.starts;
        startsSquared += one.starts * one.starts;
        played += one.played;
        playedSquared += one.played * one.played;
        wins += one.wins;
        injured += one.injured;
        startsFirst += one.startsFirst;
        playsAll += one.played >= kRounds;
    }

    double Won() const { return 100 * won / std::max(1.0, decisions); }
    double None() const { return 100 * none / std::max(1.0, debuts); }
    double TakenOff() const { return 100 * off / std::max(1.0, debuts); }
    double OnFloor() const { return 100 * onFloor / std::max(1.0, options); }
    double Scored() const { return 100 * scored / heroes; }

    void Print(std::string_view name) const {
        const double games = std::max(1.0, matches);
        fmt::print(
            "{:<44} {:>5.0f} | {:>3.0f} % {:>4.0f} % {:>4.0f} % {:>4.0f} % {:>5.2f} {:>7.2f} "
            "{:>5.0f} % {:>4.0f} % | {:>6.1f} {:>6.1f} {:>5.1f} {:>7.1f} {:>5.0f} % {:>3.0f} %\n",
            name, heroes, Won(), None(), TakenOff(), 100 * poor / games, goals / games,
            assists / games, Scored(), OnFloor(), starts / heroes, played / heroes, wins / heroes,
            injured / heroes, 100 * startsFirst / heroes, 100 * playsAll / heroes);
    }
};

// What chance alone moves the mean of so many heroes by, and the share that something is true of.
double Chance(double sum, double squares, double heroes) {
    const double mean = sum / heroes;
    return std::sqrt(std::max(0.0, squares / heroes - mean * mean) / heroes);
}
double ChanceOfShare(double hits, double heroes) {
    return 100 * Chance(hits, hits, heroes);
}

void MeasureMatches(const Content& content, int heroes, int first, Bands& bands) {
    constexpr int kWayCount = static_cast<int>(std::size(kWays));
    std::array<Sum, std::size(kWays)> ways;
    std::array<Sum, std::size(kPromises)> promises;
    std::map<std::string, Sum> others;
    const auto live = [&](int job, const std::function<void(const Beginning&)>& tell) {
        const int seed = first + job / kWayCount;
        CareerPlayer::Start start = AnyStart(content, seed, 2);
        start.offer = seed / 4 % 3;
        const auto place = [](const auto& all, const std::string& id) {
            return static_cast<size_t>(std::find_if(all.begin(), all.end(),
                                                    [&](const auto& one) { return one.id == id; }) -
                                       all.begin());
        };
        Beginning begun{.way = job % kWayCount,
                        .position = place(content.positions, start.positionId),
                        .origin = place(content.origins, start.originId)};
        Beginner beginner(content, start, kWays[begun.way].first);
        begun.promise = PromiseOf(beginner.Open());
        beginner.Begin(begun);
        tell(begun);
    };
    const int failed = OnAllCores<Beginning>(kWayCount * heroes, live, [&](const Beginning& one) {
        ways[static_cast<size_t>(one.way)].Add(one);
        promises[static_cast<size_t>(one.promise)].Add(one);
        others["as " + content.positions[one.position].id].Add(one);
        others["from " + content.origins[one.origin].id].Add(one);
    });

    fmt::print(
        "{:<50} | {:<59} | of the first {} rounds\n"
        "{:<44} {:>5} |   won   none    off   poor goals assists  scored  floor | starts played  "
        "wins injured   first  all\n",
        "", fmt::format("his first {} matches", kFirstMatches), kRounds, "", "lived");
    for (size_t way = 0; way < std::size(kWays); ++way)
        ways[way].Print(kWays[way].second);
    for (size_t promise = 0; promise < std::size(kPromises); ++promise)
        promises[promise].Print(fmt::format("\"{}\"", L::T(kPromises[promise])));
    for (const auto& [name, group] : others)
        group.Print(name);
    fmt::print("\n");

    bands.Keep("careers failed", failed, 0, 0);
    const auto& [typical, forGoals, longestBar] = ways;
    bands.Keep("moments won by the longest bar, of a hundred", longestBar.Won(), 48, 65);
    bands.Keep("moments won for goals", forGoals.Won(), 35, 55);
    bands.Keep("first matches begun without a moment won", typical.None(), 0, 15);
    bands.Keep("the same for goals", forGoals.None(), 0, 15);
    bands.Keep("taken off in the first match", typical.TakenOff(), 0, 12);
    bands.Keep("the same for goals", forGoals.TakenOff(), 0, 12);
    bands.Keep("options that nothing but the formula's floor holds", typical.OnFloor(), 0, 15);
    bands.Keep("scored or set up a goal in his first matches", typical.Scored(), 50, 100,
               ChanceOfShare(typical.scored, typical.heroes));
    bands.Keep("starts in ten rounds", typical.starts / typical.heroes, 7, 8.5,
               Chance(typical.starts, typical.startsSquared, typical.heroes));
    bands.Keep("wins in ten rounds", typical.wins / typical.heroes, 3, 4.5);
    const auto& [inTeam, waits, grows] = promises;
    const double alike = std::sqrt(kWayCount);  // each of them lived so often, at the same club
    bands.Keep("starts the first match, told that he is in the team",
               100 * inTeam.startsFirst / inTeam.heroes, 90, 100);
    bands.Keep("plays all ten rounds, told that he may wait", 100 * waits.playsAll / waits.heroes,
               0, 25, alike * ChanceOfShare(waits.playsAll, waits.heroes));
    bands.Keep("plays of ten rounds, told that he'll sit for a year", grows.played / grows.heroes,
               0, 3, alike * Chance(grows.played, grows.playedSquared, grows.heroes));
}

// ---- What training moves ----

// A beginner against the clubs that he mostly meets.
constexpr int kLevel = 40, kBought = 10;
constexpr float kOpponent = 47, kEnergy = 0.9f, kMorale = 0.7f;

struct Mean {
    double sum = 0, least = 1, count = 0;

    void Add(float value) {
        sum += static_cast<double>(value);
        least = std::min(least, static_cast<double>(value));
        ++count;
    }
    double Points() const { return 100 * sum / std::max(1.0, count); }
};

// By how much the bars grow, of an action's attribute that is named first, or second.
void MeasureTraining(const Content& content, Bands& bands) {
    std::array<Mean, 2> plain, shots;
    for (const PositionDef& position : content.positions)
        for (const MomentTypeDef& action : content.moments) {
            if (!action.FitsPosition(position.id)) continue;
            const auto chance = [&](const std::array<int, AttributeCount>& attributes) {
                return MatchFormula::SuccessChance(action, &position, attributes, kEnergy, kMorale,
                                                   kOpponent, content.balance);
            };
            std::array<int, AttributeCount> attributes;
            attributes.fill(kLevel);
            std::vector<AttributeWeight> named = MatchFormula::WeightsFor(action, &position);
            std::stable_sort(named.begin(), named.end(), [](const auto& one, const auto& other) {
                return one.weight > other.weight;
            });
            for (size_t i = 0; i < std::min<size_t>(2, named.size()); ++i) {
                auto trained = attributes;
                trained[static_cast<size_t>(named[i].attribute)] += kBought;
                (action.isGoalAttempt ? shots : plain)[i].Add(chance(trained) - chance(attributes));
            }
        }
    fmt::print("\n{} points bought, in points of chance (the least of any action)\n", kBought);
    const auto keep = [&](const char* what, const Mean& mean, double least, double most) {
        bands.Keep(fmt::format("{} ({:.1f})", what, 100 * mean.least), mean.Points(), least, most);
    };
    keep("of what is named first", plain[0], 4, 7);
    keep("of what is named second", plain[1], 4, 7);
    keep("the same for shots, first", shots[0], 3.5, 7);
    keep("the same for shots, second", shots[1], 1, 7);
}

}  // namespace

int main(int count, char** values) {
    const std::unique_ptr<const Content> content = GameContent();
    Bands bands;
    MeasureMatches(*content, count > 1 ? std::stoi(values[1]) : kHeroes,
                   count > 2 ? std::stoi(values[2]) : 1, bands);
    MeasureTraining(*content, bands);
    return bands.left;
}
