// What is said of a match while nothing happens to the hero.
#pragma once

#include <string>
#include <vector>

#include "Platform/Record.h"

// What must be so for a line to be true.
enum class CommentaryGate {
    NoChance,  // for five minutes
    NoGoal,    // for ten
    Ahead,     // the hero's side leads
    NotAhead,
    Close,  // two goals apart at most
    AtHome,
    HasTheBall,  // so clearly that possession shows it
    ChasesIt,
};
ENUM_NAMES(CommentaryGate, NoChance, NoGoal, Ahead, NotAhead, Close, AtHome, HasTheBall, ChasesIt)

// Who is booked in it: a team-mate of the hero, or a rival.
enum class BookedSide { Nobody, Own, Rival };
ENUM_NAMES(BookedSide, Nobody, Own, Rival)

// What the ball does in it, where the pitch can show it.
enum class FeedBall { Anything, Corner, Cross, FreeKick };
ENUM_NAMES(FeedBall, Anything, Corner, Cross, FreeKick)

struct CommentaryLine {
    std::string text;
    int fromMinute = 0, toMinute = 0;  // 0: to the end
    std::vector<CommentaryGate> gates;
    BookedSide booked = BookedSide::Nobody;
    int half = 0;  // that the play is in, where its list doesn't say: 1 theirs, -1 his
    FeedBall ball = FeedBall::Anything;
    RECORD(CommentaryLine, text, fromMinute, toMinute, gates, booked, half, ball)
};

struct MatchCommentary {
    using Lines = std::vector<CommentaryLine>;

    Lines neutral, ownPressure, opponentPressure;
    Lines charged;   // in derbies and finals
    Lines stoppage;  // fouls, cards, substitutions
    Lines lateLeading, lateTrailing, lateLevel;
    RECORD(MatchCommentary, neutral, ownPressure, opponentPressure, charged, stoppage, lateLeading,
           lateTrailing, lateLevel)
};
