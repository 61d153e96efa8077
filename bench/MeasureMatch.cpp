// What matches are like for each position, by the gap between the teams, and how long they take.
#include <fmt/format.h>

#include <algorithm>

#include "Data/Content.h"
#include "Match/MatchSimulator.h"
#include "Match/MatchTaskCalibrator.h"
#include "Platform/Resources.h"
#include "Timing.h"

namespace {

constexpr int kMatches = 20000;  // for each position
constexpr int kGaps[] = {-20, -10, 0, 10, 20};
constexpr int kStrength = 65;
constexpr double kMatchBudget = 0.3, kTrialsBudget = 10;

// A hero as good as his team, fit and in good spirits.
MatchSetup MakeSetup(const Content& content, const PositionDef& position, int gap, int seed) {
    MatchSetup setup;
    setup.config = &content.balance;
    setup.seed = seed;
    setup.position = &position;
    setup.attributes.emplace().fill(kStrength);
    setup.energy01 = 0.9f;
    setup.momentPool = content.moments;
    setup.situationPool = content.scenes;
    setup.isHome = seed % 2 == 0;
    setup.teamStrength = kStrength + (setup.isHome ? content.balance.homeStrengthBonus : 0);
    setup.opponentStrength = static_cast<float>(kStrength - gap) +
                             (setup.isHome ? 0 : content.balance.homeStrengthBonus);
    setup.teamScorers = setup.opponentScorers = {{"A", 40, 20}, {"B", 20, 40}, {"C", 10, 10}};
    return setup;
}

struct Sums {
    double matches = 0, scored = 0, conceded = 0, wins = 0, draws = 0, homeWins = 0;
    double goals = 0, assists = 0, rating = 0, decisions = 0, won = 0;
    double yellows = 0, reds = 0, injuries = 0, penalties = 0;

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
    }

    void Print(std::string_view position, int gap) const {
        fmt::print(
            "{:<14} {:>+3} | {:>4.2f} : {:>4.2f} {:>5.0f} % {:>4.0f} % | {:>5.2f} {:>7.2f} "
            "{:>7.2f} "
            "{:>5.1f} of {:>3.1f} | {:>6.2f} {:>6.3f} {:>8.3f} {:>9.2f}\n",
            position, gap, scored / matches, conceded / matches, 100 * wins / matches,
            100 * draws / matches, goals / matches, assists / matches, rating / matches,
            won / matches, decisions / matches, yellows / matches, reds / matches,
            injuries / matches, penalties / matches);
    }
};

void PlayPosition(const Content& content, const PositionDef& position, Sums& equals) {
    int seed = 0;
    for (const int gap : kGaps) {
        Sums sums;
        for (int i = 0; i < kMatches / static_cast<int>(std::size(kGaps)); ++i) {
            MatchSetup setup = MakeSetup(content, position, gap, ++seed);
            Random random(seed);
            setup.decisionMoments =
                MatchEpisodes::Roll(static_cast<float>(content.balance.decisionMomentsPerMatch), 1,
                                    content.balance, random);
            MatchEngine match(std::move(setup), MatchVoice::Silent);
            MatchSimulator::PlayOut(match, ChoicePolicy::Balanced, random);
            sums.Add(match);
            if (gap == 0) equals.Add(match);
        }
        sums.Print(position.id, gap);
    }
}

}  // namespace

int main() {
    Resources::UseFolder(CONTENT_FOLDER);
    std::vector<std::string> problems;
    const std::unique_ptr<const Content> content = LoadContent(problems);

    fmt::print("{:<18} | {:<26} | {:<37} | each match\n", "the hero's", "his team's", "his");
    fmt::print(
        "position       gap |    score       won  drawn | goals assists  rating  moments won "
        "| yellow    red injuries penalties\n");
    Sums equals;
    double spent = 0;
    for (const PositionDef& position : content->positions)
        spent += Milliseconds([&] { PlayPosition(*content, position, equals); });
    const double match = spent / kMatches / static_cast<double>(content->positions.size());

    fmt::print("equal teams: {:.1f} goals a match, the home side wins {:.0f} of 100\n",
               (equals.scored + equals.conceded) / equals.matches,
               100 * equals.homeWins / equals.matches);

    const MatchSetup setup = MakeSetup(*content, content->positions.front(), 0, 1);
    const double trials =
        Milliseconds([&] { MatchTaskCalibrator::Sample(setup, content->balance.matchTaskRuns); });
    fmt::print(
        "a match {:.3f} ms of {:.1f}, the trials for the coach's tasks {:.1f} ms of {:.0f}\n",
        match, kMatchBudget, trials, kTrialsBudget);
    return match > kMatchBudget || trials > kTrialsBudget;
}
