// What the club asks of the hero for the season.
#pragma once

#include <cstdint>
#include <vector>

#include "Platform/Record.h"
#include "Records/Contracts.h"
#include "Records/Statistics.h"

enum class DemandFamily { Numbers, Reliability, Presence, Team, Recognition, Growth, Discipline };
ENUM_NAMES(DemandFamily, Numbers, Reliability, Presence, Team, Recognition, Growth, Discipline)

enum class DemandVerdict { None, Excellent, Fine, Poor, Empty };
ENUM_NAMES(DemandVerdict, None, Excellent, Fine, Poor, Empty)

enum class DemandTaskKind {
    Goals,
    GoalsAndAssists,
    Tackles,
    ScoringMatches,
    Rating,
    NoBadMatch,
    Matches,
    Minutes,
    LeaguePlace,
    CupRound,
    Survival,
    NationalCaps,
    SeasonRanking,
    OvrGrowth,
    Discipline
};
ENUM_NAMES(DemandTaskKind, Goals, GoalsAndAssists, Tackles, ScoringMatches, Rating, NoBadMatch,
           Matches, Minutes, LeaguePlace, CupRound, Survival, NationalCaps, SeasonRanking,
           OvrGrowth, Discipline)

enum class DemandDifficulty { Easy, Medium, Hard };
ENUM_NAMES(DemandDifficulty, Easy, Medium, Hard)

enum class DemandTaskStatus { Open, Done, Failed, Waived };
ENUM_NAMES(DemandTaskStatus, Open, Done, Failed, Waived)

struct DemandTask {
    DemandTaskKind kind = DemandTaskKind::Goals;
    float bar = 0;      // to reach
    int allowance = 0;  // of cards and the like
    DemandDifficulty difficulty = DemandDifficulty::Easy;
    DemandTaskStatus status = DemandTaskStatus::Open;
    int closedWeek = 0;
    bool paid = false;
    int cupRounds = 0;  // of the cup that it is about: they are named from the last one back
    RECORD(DemandTask, kind, bar, allowance, difficulty, status, closedWeek, paid, cupRounds)
};

struct DemandState {
    DemandLevel level = DemandLevel::None;
    int setSeason = 0, setWeek = 0, matchesAhead = 0;  // when they were set
    std::vector<DemandTask> tasks;
    std::vector<DemandFamily> lastFamilies;  // not asked twice in a row
    int startOvr = 0, currentOvr = 0;
    // Since they were set.
    CareerTotals tally;
    int scoringMatches = 0, badMatches = 0, yellow = 0, sentOff = 0, nationalCaps = 0,
        cupRoundReached = 0;
    int64_t premiumPerTask = 0, premiumPaid = 0;
    // After a poor verdict the club brings him a rival.
    bool rivalOwed = false, rivalTakenThisSeason = false;

    DemandVerdict lastVerdict = DemandVerdict::None;
    int lastVerdictSeason = 0, lastVerdictDone = 0, lastVerdictJudged = 0;
    std::vector<DemandTask> lastTasks;
    int64_t lastVerdictPaid = 0;
    bool lastRivalTaken = false;
    RECORD(DemandState, level, setSeason, setWeek, matchesAhead, tasks, lastFamilies, startOvr,
           currentOvr, tally, scoringMatches, badMatches, yellow, sentOff, nationalCaps,
           cupRoundReached, premiumPerTask, premiumPaid, rivalOwed, rivalTakenThisSeason,
           lastVerdict, lastVerdictSeason, lastVerdictDone, lastVerdictJudged, lastTasks,
           lastVerdictPaid, lastRivalTaken)
};

// What the season has in store when demands are set.
struct DemandContext {
    int expectedPlace = 0, safePlace = 0;
    bool relegationRisk = false, inCup = false;
    int cupRoundsBehind = 0, cupRoundsAhead = 0;  // seen from where his club stands or enters
    int cupRounds = 0;
    bool inNationalSquad = false, beforePeak = false;
    int seasonMatches = 0, leagueMatchesLeft = 0;

    // The most matches that he can be asked to play.
    int PresenceCap() const;
};
