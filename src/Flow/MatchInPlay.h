// The hero's match that runs, until its result is applied: for his club or for his country.
#pragma once

#include <memory>
#include <string>

#include "Hero/CareerProgression.h"
#include "Match/GreatDay.h"
#include "Season/CupService.h"

struct Career;
struct MatchSetup;

struct MatchInPlay {
    std::string opponentId;
    bool home = false, neutral = false;
    MatchCompetition competition = MatchCompetition::League;
    bool friendly = false;
    float strengthGap = 0;  // how much stronger the opponent is on the day
    GreatDay greatDay;
    std::shared_ptr<const MatchSetup> setup;  // what he plays it with; none when he only watches

    // For his club
    std::string cupId;  // of no cup: empty
    bool playoff = false, midweek = false;

    // For his country
    bool atFinals = false;  // of a tournament
    bool starts = true, farewell = false;

    bool ForCountry() const { return competition == MatchCompetition::National; }
    bool Preseason() const { return friendly && !ForCountry(); }
    bool League() const { return competition == MatchCompetition::League && !friendly && !playoff; }
};

// Where its score is written: for the function that asks, not for the ninety minutes.
struct ScoreSheet : CupService::Match {
    CupState* cup = nullptr;  // none for a league match
};

namespace GameFlow {

// All empty for a friendly and a playoff. A fixture is found until its score stands in it.
ScoreSheet SheetOf(Career& career, const MatchInPlay& match);

MatchCompetition CompetitionOf(CupKind kind);

}  // namespace GameFlow
