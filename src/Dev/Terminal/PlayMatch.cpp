#include <fmt/format.h>

#include <optional>

#include "Dev/Terminal/Ask.h"
#include "Dev/Terminal/Terminal.h"
#include "Match/MatchEngine.h"
#include "Players/Exhibition.h"

namespace {

// The home side stands on the left.
std::string Board(const MatchEngine& match, int team, int opponent) {
    return match.setup.OwnOnBoardLeft() ? fmt::format("{}:{}", team, opponent)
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

void ShowEnd(const MatchEngine& match) {
    const MatchResult& result = *match.Result;
    const bool left = match.setup.OwnOnBoardLeft();
    fmt::print("\n{} {} {}", left ? match.setup.teamName : match.setup.opponentName,
               Board(match, result.teamScore, result.opponentScore),
               left ? match.setup.opponentName : match.setup.teamName);
    if (result.penalties)
        fmt::print(" ({})", Board(match, result.penaltiesFor, result.penaltiesAgainst));
    fmt::print("\n");
    fmt::print("rating {:.1f}, goals {}, assists {}, XP {}\n", result.rating, result.playerGoals,
               result.playerAssists, result.xp);
    for (const RatingEntry& entry : result.ratingLog)
        fmt::print("  {:+.2f}  {}\n", entry.delta, L::T(entry.label));
    if (result.tasks)
        for (const MatchTask* task : result.tasks->Active())
            fmt::print("  {}  {}\n", task->state == MatchTaskState::Done ? "done  " : "failed",
                       MatchTaskText::Title(*task));
}

}  // namespace

int Terminal::PlayMatch(const Content& content, const std::string& positionId, int seed) {
    const PositionDef* position = PositionNamed(content, positionId);
    if (!position) return 1;
    fmt::print("Match {}\n", seed);
    LiveMatch(Exhibition(content, seed).Match(*position, seed));
    return 0;
}

MatchResult Terminal::LiveMatch(const MatchSetup& setup) {
    MatchEngine match(setup);
    fmt::print("{} against {}, {}\n", setup.teamName, setup.opponentName,
               setup.neutral  ? "on neutral ground"
               : setup.isHome ? "at home"
                              : "away");
    for (const MatchTask* task : setup.tasks->Active())
        fmt::print("  {}\n", MatchTaskText::Title(*task));
    Feed feed(match);
    while (match.Phase != MatchPhase::Finished) {
        match.Advance();
        feed.Show();
        if (match.Phase != MatchPhase::AwaitingChoice) continue;
        ShowDecision(match);
        if (const std::optional<int> choice = AskNumber(match.CurrentMoment->options.size()))
            match.Choose(*choice);
        else
            match.Timeout();
        feed.Show();
    }
    ShowEnd(match);
    return *match.Result;
}
