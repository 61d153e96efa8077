// Chances to score: how they come about, and how they end.
#pragma once

// A chance of either side as its line tells it: the pitch shows just that.
enum class ChanceEnd {
    NoShot,
    Goal,
    Save,
    Post,
    Bar,
    Block,
    Miss,  // past the post
    Over,  // over the bar
    Offside,
    OffTheLine
};
enum class ChanceStart {
    OpenPlay,
    Assisted,  // from a team-mate's pass
    Counter,   // from where the hero has just won the ball, or let it go by
    FreeKick,
    Penalty,
    FarOut,
    CloseIn
};
struct MatchChance {
    bool own = false;     // of the hero's team
    bool byHero = false;  // he had the ball himself
    ChanceEnd end = ChanceEnd::NoShot;
    ChanceStart start = ChanceStart::OpenPlay;

    bool operator==(const MatchChance&) const = default;
};
