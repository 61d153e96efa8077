// What a match said about the hero, as his coaches see it.
#pragma once

struct MatchResult;
struct PlayerState;
struct PositionDef;

struct MatchSummary {
    float rating = 6;
    int minutes = 90;
    float strengthGap = 0;  // how much stronger the opponent was
    int ovr = 0;
    const PositionDef* position = nullptr;
    int ageYears = 17;
    int goals = 0, assists = 0;
    int attackWon = 0, playmakingWon = 0, defenseWon = 0;
    bool won = false, lost = false, sentOff = false;

    static MatchSummary Of(const MatchResult& result, const PlayerState& hero,
                           const PositionDef* position, float strengthGap);
};
