// The hero's match that runs, until its result is applied: for his club or for his country.
#pragma once

#include <string>

#include "Hero/CareerProgression.h"
#include "Match/GreatDay.h"

struct MatchInPlay {
    std::string opponentId;
    bool home = false, neutral = false;
    MatchCompetition competition = MatchCompetition::League;
    bool friendly = false;
    float strengthGap = 0;  // how much stronger the opponent is on the day
    GreatDay greatDay;

    // For his club
    std::string cupId;  // of no cup: empty
    bool playoff = false, midweek = false;

    // For his country
    bool starts = true, farewell = false;

    bool ForCountry() const { return competition == MatchCompetition::National; }
    bool Preseason() const { return friendly && !ForCountry(); }
    bool League() const { return competition == MatchCompetition::League && !friendly && !playoff; }
};
