#include <fmt/format.h>

#include <algorithm>
#include <iostream>
#include <optional>

#include "Dev/Terminal/Exhibition.h"
#include "Dev/Terminal/Terminal.h"
#include "Match/MatchEngine.h"

namespace {

// The home side stands on the left.
std::string Board(const MatchEngine& match, int team, int opponent) {
    return match.OwnOnBoardLeft() ? fmt::format("{}:{}", team, opponent)
                                  : fmt::format("{}:{}", opponent, team);
}

// Prints what is new in the feed.
class Feed {
public:
    explicit Feed(const MatchEngine& match) : match(match) {}

    void Show() {
        for (; shown < match.Events.size(); ++shown) {
            const MatchEvent& event = match.Events[shown];
            team += event.type == MatchEventType::TeamGoal;
            opponent += event.type == MatchEventType::OpponentGoal;
            const bool goal = event.type == MatchEventType::TeamGoal ||
                              event.type == MatchEventType::OpponentGoal;
            fmt::print("{:>3}'  {}{}\n", event.minute, event.text,
                       goal ? "  [" + Board(match, team, opponent) + "]" : "");
        }
    }

private:
    const MatchEngine& match;
    size_t shown = 0;
    int team = 0, opponent = 0;
};

void ShowDecision(const MatchEngine& match) {
    const PendingMoment& moment = *match.CurrentMoment;
    fmt::print("\n     {}  energy {:.0f} %  rating {:.1f}\n     {}\n",
               Board(match, match.TeamScore, match.OpponentScore), match.CurrentEnergy() * 100,
               match.CurrentRating(), moment.situation);
    for (size_t i = 0; i < moment.options.size(); ++i) {
        const MomentOption& option = moment.options[i];
        fmt::print("  {}  {}", i + 1, option.Title());
        for (const std::string& note : {option.hint, option.skill, option.footNote})
            if (!note.empty()) fmt::print(" · {}", note);
        fmt::print("\n");
    }
}

// The chosen option, or nothing when the input has ended.
std::optional<int> Ask(size_t options) {
    for (std::string line; fmt::print("> "), std::fflush(stdout), std::getline(std::cin, line);) {
        const bool number =
            !line.empty() && line.size() < 3 &&
            std::all_of(line.begin(), line.end(), [](char c) { return c >= '0' && c <= '9'; });
        const int choice = number ? std::stoi(line) : 0;
        if (choice >= 1 && choice <= static_cast<int>(options)) return choice - 1;
        fmt::print("Type a number from 1 to {}.\n", options);
    }
    return std::nullopt;
}

void ShowEnd(const MatchEngine& match) {
    const MatchResult& result = *match.Result;
    const bool left = match.OwnOnBoardLeft();
    fmt::print("\n{} {} {}", left ? match.setup.teamName : match.setup.opponentName,
               Board(match, result.teamScore, result.opponentScore),
               left ? match.setup.opponentName : match.setup.teamName);
    if (result.penalties)
        fmt::print(" ({})", Board(match, result.penaltiesFor, result.penaltiesAgainst));
    fmt::print("\n");
    fmt::print("rating {:.1f}, goals {}, assists {}, XP {}\n", result.rating, result.playerGoals,
               result.playerAssists, result.xp);
    for (const RatingEntry& entry : result.ratingLog)
        fmt::print("  {:+.2f}  {}\n", entry.delta, entry.label);
    if (result.tasks)
        for (const MatchTask* task : result.tasks->Active())
            fmt::print("  {}  {}\n", task->state == MatchTaskState::Done ? "done  " : "failed",
                       MatchTaskText::Title(*task));
}

}  // namespace

int Terminal::PlayMatch(const Content& content, const std::string& positionId, int seed) {
    const PositionDef* position = content.FindPosition(positionId);
    if (!position) {
        fmt::print(stderr, "There is no position \"{}\". There are:", positionId);
        for (const PositionDef& one : content.positions)
            fmt::print(stderr, " {}", one.id);
        fmt::print(stderr, "\n");
        return 1;
    }
    MatchEngine match(Exhibition(content, seed).Match(*position, seed));
    fmt::print("Match {}: {} against {}, {}\n", seed, match.setup.teamName,
               match.setup.opponentName, match.setup.isHome ? "at home" : "away");
    for (const MatchTask* task : match.setup.tasks->Active())
        fmt::print("  {}\n", MatchTaskText::Title(*task));
    Feed feed(match);
    while (match.Phase != MatchPhase::Finished) {
        match.Advance();
        feed.Show();
        if (match.Phase != MatchPhase::AwaitingChoice) continue;
        ShowDecision(match);
        if (const std::optional<int> choice = Ask(match.CurrentMoment->options.size()))
            match.Choose(*choice);
        else
            match.Timeout();
        feed.Show();
    }
    ShowEnd(match);
    return 0;
}
