// What matches are like for each position, what the hero's choices are worth in them, and how long
// they take.
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <tuple>

#include "AnswerWay.h"
#include "Data/BalanceConfig.h"
#include "Data/Content.h"
#include "Hero/SceneMemory.h"
#include "Hero/TrustService.h"
#include "Match/MatchTaskCalibrator.h"
#include "OnAllCores.h"
#include "Platform/Resources.h"
#include "Timing.h"

namespace {

constexpr int kGapMatches = 4000, kWayMatches = 20000;
constexpr int kGaps[] = {-20, -10, 0, 10, 20}, kLevels[] = {50, 65, 80};
constexpr int kUsualLevel = 65;
constexpr double kMatchBudget = 0.3, kTrialsBudget = 10;

// Where the figures of a hero among equals must stay.
constexpr double kRatingForChoosing = 0.4, kWinsForChoosing = 7;  // well rather than badly
constexpr double kRatingSlack = 0.2;  // between a typical man's and what his coach expects
constexpr double kGoalsAbove = 0.2, kGoalsSlack = 0.025;       // of what contracts expect
constexpr double kYellowsLeast = 0.14, kYellowsMost = 0.25;    // of a defender
constexpr int kGrown = 80;
constexpr double kTensWell = 5.5, kTens = 3.5, kQuietTens = 2;  // of a hundred matches of his

constexpr AnswerWay kWays[] = {AnswerWay::Well, AnswerWay::Typical, AnswerWay::HighestChance,
                               AnswerWay::Badly};

struct Pairing {
    const PositionDef& position;
    int level = kUsualLevel;  // of the hero's attributes and of his team
    int gap = 0;              // how much better they are than the opponents
    int ahead = 0;            // how much better he is than his team
};

// He is good at what his position lives on, and weak at the rest: a centre-back takes no penalties.
std::array<int, AttributeCount> AttributesOf(const PositionDef& position, int level) {
    std::array<int, AttributeCount> values;
    values.fill(level - 20);
    for (const AttributeWeight& entry : position.ovrWeights)
        if (entry.weight >= 1) values[static_cast<size_t>(entry.attribute)] = level;
    return values;
}

// A hero who is fit and in good spirits.
MatchSetup MakeSetup(const Content& content, const Pairing& teams, int seed) {
    MatchSetup setup;
    setup.config = &content.balance;
    setup.commentary = &content.commentary;
    setup.seed = seed;
    setup.position = &teams.position;
    setup.attributes = AttributesOf(teams.position, teams.level + teams.ahead);
    setup.energy01 = 0.9f;
    setup.momentPool = content.moments;
    setup.situationPool = content.scenes;
    setup.isHome = seed % 2 == 0;
    const float atHome = content.balance.homeStrengthBonus;
    setup.teamStrength = static_cast<float>(teams.level) + (setup.isHome ? atHome : 0);
    setup.opponentStrength =
        static_cast<float>(teams.level - teams.gap) + (setup.isHome ? 0 : atHome);
    setup.teamScorers = setup.opponentScorers = {{"A", 40, 20}, {"B", 20, 40}, {"C", 10, 10}};
    Random random(seed);
    setup.decisionMoments = MatchEpisodes::Roll(
        static_cast<float>(content.balance.decisionMomentsPerMatch), 1, content.balance, random);
    return setup;
}

struct Sums {
    double matches = 0, scored = 0, conceded = 0, wins = 0, draws = 0, homeWins = 0;
    double goals = 0, assists = 0, rating = 0, decisions = 0, won = 0;
    double yellows = 0, reds = 0, injuries = 0, penalties = 0;
    double tens = 0, quietTens = 0;  // without a goal or two assists

    double Rating() const { return rating / matches; }
    double Goals() const { return goals / matches; }
    double WinsOf100() const { return 100 * wins / matches; }

    void Add(const MatchEngine& match) {
        const MatchResult& result = *match.Result;
        const MatchOutcome homeWin = match.setup.isHome ? MatchOutcome::Win : MatchOutcome::Loss;
        ++matches;
        scored += result.teamScore;
        conceded += result.opponentScore;
        wins += result.outcome == MatchOutcome::Win;
        homeWins += result.outcome == homeWin;
        draws += result.outcome == MatchOutcome::Draw;
        goals += result.playerGoals;
        assists += result.playerAssists;
        rating += static_cast<double>(result.rating);
        decisions += result.decisions;
        won += result.decisionsWon;
        yellows += result.yellowCards;
        reds += result.SentOff();
        injuries += result.injuryWeeks > 0;
        penalties += match.PenaltiesAwarded;
        const bool ten = result.rating >= 10;
        tens += ten;
        quietTens += ten && result.playerGoals == 0 && result.playerAssists < 2;
    }

    void operator+=(const Sums& other) {
        matches += other.matches;
        scored += other.scored;
        conceded += other.conceded;
        wins += other.wins;
        draws += other.draws;
        homeWins += other.homeWins;
        goals += other.goals;
        assists += other.assists;
        rating += other.rating;
        decisions += other.decisions;
        won += other.won;
        yellows += other.yellows;
        reds += other.reds;
        injuries += other.injuries;
        penalties += other.penalties;
        tens += other.tens;
        quietTens += other.quietTens;
    }

    void Print(std::string_view position, int gap) const {
        fmt::print(
            "{:<14} {:>+3} | {:>4.2f} : {:>4.2f} {:>5.0f} % {:>4.0f} % | {:>5.2f} {:>7.2f} "
            "{:>7.2f} "
            "{:>5.1f} of {:>3.1f} | {:>6.2f} {:>6.3f} {:>8.3f} {:>9.2f}\n",
            position, gap, scored / matches, conceded / matches, WinsOf100(), 100 * draws / matches,
            Goals(), assists / matches, Rating(), won / matches, decisions / matches,
            yellows / matches, reds / matches, injuries / matches, penalties / matches);
    }
};

// Matches of the seeds from `first` on, in a row: no scene comes again soon.
Sums PlayInRow(const Content& content, const Pairing& teams, AnswerWay way, int first,
               int matches) {
    Sums sums;
    std::vector<std::string> lived;  // scenes of his last matches
    for (int seed = first; seed < first + matches; ++seed) {
        MatchSetup setup = MakeSetup(content, teams, seed);
        setup.recentScenes = lived;
        MatchEngine match(std::move(setup), MatchVoice::Silent);
        Random random(seed);
        while (match.Phase != MatchPhase::Finished) {
            match.Advance();
            if (match.Phase == MatchPhase::AwaitingChoice)
                match.Choose(PickAnswer(match, way, random));
        }
        sums.Add(match);
        SceneMemory::Remember(lived, match.Result->scenes);
    }
    return sums;
}

Sums Play(const Content& content, const Pairing& teams, AnswerWay way, int matches) {
    constexpr int kRow = 500;
    Sums sums;
    OnAllCores<Sums>(
        matches / kRow,
        [&](int row, const auto& tell) {
            tell(PlayInRow(content, teams, way, 1 + row * kRow, kRow));
        },
        [&](const Sums& row) { sums += row; });
    return sums;
}

// The band that a figure has left, told once at the end.
struct Bands {
    std::vector<std::string> left;

    void Keep(bool inside, const std::string& what) {
        if (!inside) left.push_back(what);
    }
};

void PlayGaps(const Content& content) {
    fmt::print("{:<18} | {:<26} | {:<37} | each match\n", "the hero's", "his team's", "his");
    fmt::print(
        "position       gap |    score       won  drawn | goals assists  rating  moments won "
        "| yellow    red injuries penalties\n");
    double homeWins = 0, goals = 0;
    for (const PositionDef& position : content.positions)
        for (const int gap : kGaps) {
            const Sums sums =
                Play(content, {.position = position, .gap = gap}, AnswerWay::Typical, kGapMatches);
            sums.Print(position.id, gap);
            if (gap != 0) continue;
            homeWins += sums.homeWins / sums.matches;
            goals += (sums.scored + sums.conceded) / sums.matches;
        }
    const auto positions = static_cast<double>(content.positions.size());
    fmt::print("equal teams: {:.1f} goals a match, the home side wins {:.0f} of 100\n\n",
               goals / positions, 100 * homeWins / positions);
}

void MeasureLevels(const Content& content, const PositionDef& position, Bands& bands) {
    fmt::print("{:<14} |", position.id);
    for (const int level : kLevels) {
        const double rating =
            Play(content, {position, level}, AnswerWay::Typical, kWayMatches).Rating();
        const auto expected =
            static_cast<double>(TrustService::ExpectedRating(level, content.balance, &position));
        fmt::print(" {:.2f} of {:.2f}", rating, expected);
        bands.Keep(std::abs(rating - expected) <= kRatingSlack,
                   fmt::format("{} {}: rated {:.2f}, expected {:.2f}", position.id, level, rating,
                               expected));
    }
}

void MeasureWays(const Content& content, const PositionDef& position, Bands& bands) {
    std::vector<Sums> ways;
    for (const AnswerWay way : kWays) {
        ways.push_back(Play(content, {position}, way, kWayMatches));
        fmt::print(" | {:.2f} {:>4.1f} %", ways.back().Rating(), ways.back().WinsOf100());
    }
    const auto [well, typical, highest, badly] = std::tie(ways[0], ways[1], ways[2], ways[3]);
    const auto keep = [&](bool inside, std::string_view what) {
        bands.Keep(inside, fmt::format("{}: {}", position.id, what));
    };
    keep(well.Rating() - badly.Rating() >= kRatingForChoosing, "choosing well hardly rates");
    keep(well.WinsOf100() - badly.WinsOf100() >= kWinsForChoosing, "choosing well hardly wins");
    keep(badly.Rating() < highest.Rating() && highest.Rating() < well.Rating(),
         "the highest chance misleads");

    const double expected =
        static_cast<double>(content.balance.demandOutputPerMatch * position.goalsOutput);
    fmt::print(" | {:.2f} of {:.2f}\n", typical.Goals(), expected);
    keep(typical.Goals() >= expected - kGoalsSlack &&
             typical.Goals() <= expected * (1 + kGoalsAbove) + kGoalsSlack,
         "he scores otherwise than contracts expect");
    const double yellows = typical.yellows / typical.matches;
    keep(position.group != PositionGroup::Defence ||
             (yellows >= kYellowsLeast && yellows <= kYellowsMost),
         "bans come otherwise than in real football");
}

void MeasureChoices(const Content& content, Bands& bands) {
    fmt::print("{:<14} | rated, and expected by his coach, at {:<3} | at {}, choosing\n", "", "",
               kUsualLevel);
    fmt::print(
        "{:<14} | 50           65           80           | well        | typically   | "
        "by chance   | badly       | goals\n",
        "among equals");
    for (const PositionDef& position : content.positions) {
        MeasureLevels(content, position, bands);
        MeasureWays(content, position, bands);
    }
    const Sums star = Play(content, {content.positions.front(), kUsualLevel, 10, 10},
                           AnswerWay::Typical, kWayMatches);
    fmt::print("a {} 10 better in a team 10 stronger: {:.2f} goals of 0.70\n",
               content.positions.front().id, star.Goals());
    bands.Keep(std::abs(star.Goals() - 0.7) <= 0.1, "a star scores otherwise");
}

// A 10 is something that he tells his friends, and hardly comes without a goal or two assists.
void MeasureTens(const Content& content, Bands& bands) {
    for (const auto& [way, name, most] : {std::tuple{AnswerWay::Well, "well", kTensWell},
                                          {AnswerWay::Typical, "typically", kTens}}) {
        Sums all;
        for (const PositionDef& position : content.positions)
            all += Play(content, {position, kGrown}, way, kGapMatches);
        const double tens = 100 * all.tens / all.matches;
        const double quiet = 100 * all.quietTens / all.matches;
        fmt::print(
            "rated 10 at {}, choosing {}: {:.1f} matches of 100, at most {}; without a goal or two "
            "assists {:.1f}, at most {}\n",
            kGrown, name, tens, most, quiet, kQuietTens);
        bands.Keep(tens <= most && quiet <= kQuietTens,
                   fmt::format("choosing {}, he has a 10 too often", name));
    }
}

// A beginner meets the clubs of his first season, everybody else his equals.
constexpr int kBeginner = 40, kMeets = 47;

float ShotChance(const Content& content, const PositionDef& position, const MomentTypeDef& shot,
                 int level) {
    std::array<int, AttributeCount> attributes = AttributesOf(position, level);
    for (int& value : attributes)
        value = std::max(value, kBeginner);
    const MatchSetup setup = MakeSetup(content, {position}, 1);
    return MatchFormula::SuccessChance(shot, &position, attributes, setup.energy01, setup.morale01,
                                       static_cast<float>(std::max(level, kMeets)),
                                       content.balance);
}

// Who is free before the goal has a fair chance, whatever he plays and however good he is. In other
// shots it is seen what he has trained.
void MeasureShots(const Content& content, Bands& bands) {
    constexpr float kFairChance = 0.25f, kTrained = 1.4f;
    fmt::print("shots, of 100: a beginner, and among equals at 50, 65 and 80\n");
    for (const char* id :
         {"one_on_one", "rebound", "header_free", "empty_net", "shot_box", "long_shot"}) {
        const MomentTypeDef& shot = *content.FindMoment(id);
        fmt::print("{:<14} |", id);
        for (const PositionDef& position : content.positions) {
            if (!shot.FitsPosition(position.id)) continue;
            std::vector<float> chances;
            for (const int level : {kBeginner, 50, 65, 80})
                chances.push_back(ShotChance(content, position, shot, level));
            for (const float chance : chances)
                fmt::print(" {:.0f}", 100 * chance);
            fmt::print(" |");
            const bool fair = shot.sceneOnly ? std::ranges::min(chances) >= kFairChance
                                             : chances.back() >= kTrained * chances.front();
            bands.Keep(
                fair, fmt::format("{}: {} is too hard, or training hardly helps", position.id, id));
        }
        fmt::print("\n");
    }
}

// False when matches take too long.
bool MeasureTime(const Content& content) {
    const Pairing teams{content.positions.front()};
    const double match =
        Milliseconds([&] { PlayInRow(content, teams, AnswerWay::HighestChance, 1, kGapMatches); }) /
        kGapMatches;
    const MatchSetup setup = MakeSetup(content, teams, 1);
    const double trials =
        Milliseconds([&] { MatchTaskCalibrator::Sample(setup, content.balance.matchTaskRuns); });
    fmt::print(
        "a match {:.3f} ms of {:.1f}, the trials for the coach's tasks {:.1f} ms of {:.0f}\n",
        match, kMatchBudget, trials, kTrialsBudget);
    return match <= kMatchBudget && trials <= kTrialsBudget;
}

}  // namespace

int main() {
    Resources::UseFolder(CONTENT_FOLDER);
    std::vector<std::string> problems;
    const std::unique_ptr<const Content> content = LoadContent(problems);
    Bands bands;
    PlayGaps(*content);
    MeasureChoices(*content, bands);
    MeasureTens(*content, bands);
    MeasureShots(*content, bands);
    const bool fast = MeasureTime(*content);
    for (const std::string& what : bands.left)
        fmt::print("out of its band: {}\n", what);
    return !fast || !bands.left.empty();
}
