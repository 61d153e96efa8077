// What the press remembers, so that it neither repeats itself nor forgets.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Platform/Record.h"
#include "Records/Awards.h"
#include "Records/League.h"

// The hero's division as the news last saw it.
struct DivisionMemory {
    std::string leagueId;
    std::vector<std::string> order;  // club ids by place
    std::string topScorer;
    int topScorerGoals = 0;
    int capturedWeek = -1;  // -1 when it never was
    RECORD(DivisionMemory, leagueId, order, topScorer, topScorerGoals, capturedWeek)

    // From 1; -1 for a club that is not in it.
    int PlaceOf(std::string_view clubId) const;
};

enum class TourEventKind {
    None,
    Upset,
    BigWin,
    Stage,
    Champion,
    PhaseLeader,
    CountryClubs,
    NationResult,
    GroupAdvanced
};
ENUM_NAMES(TourEventKind, None, Upset, BigWin, Stage, Champion, PhaseLeader, CountryClubs,
           NationResult, GroupAdvanced)

// A piece of tournament news. What `a` to `m` hold depends on the kind: sides, their scores,
// counts.
struct TourEvent {
    int day = 0;
    TourEventKind kind = TourEventKind::None;
    std::string cupId;
    bool nation = false;  // about national teams
    std::string a, b;
    int x = 0, y = 0, n = 0, m = 0;
    std::string list;
    RECORD(TourEvent, day, kind, cupId, nation, a, b, x, y, n, m, list)
};

// How far a cup had come when the news last looked.
struct TourMark {
    std::string cupId;
    int season = 0;
    int history = 0;  // ties finished
    int phaseRound = 0, groupRound = 0;
    bool finished = false, inGroups = false;
    RECORD(TourMark, cupId, season, history, phaseRound, groupRound, finished, inGroups)
};

struct TournamentNewsState {
    std::vector<TourEvent> events;  // of the last 14 days
    std::vector<TourMark> marks;
    RECORD(TournamentNewsState, events, marks)
};

// What a column tells; it keeps the number.
enum class ColumnKind {
    TopThree = 1,  // the hero is among the best three of a race
    Lead,          // he leads it
    DroppedOut,    // he is out of the best three
    Overtaken,     // a race has a new leader
    Milestone,
    CleanSheets,  // a run of the hero's club
    Breakaway,    // a scorer is far ahead
    RecordPace,   // and on his way to the league's record
    QuietWeek,    // a race as it stands
    SeasonLeader,
    ClubRun,       // `stat` is the kind of run
    RunEnded,      // of matches without defeat
    PlayerStreak,  // he scores in every match
    HeroRun        // the hero's own
};
enum class ClubRunKind { Wins, Unbeaten, Winless };

// A column built on a statistic.
struct PressColumn {
    int day = 0, kind = 0, stat = 0, scope = 0, value = 0, place = 0, playerId = 0, second = 0;
    bool hero = false;  // about the hero
    std::string name, clubId, countryId, otherName, leagueId;
    RECORD(PressColumn, day, kind, stat, scope, value, place, playerId, second, hero, name, clubId,
           countryId, otherName, leagueId)
};

// A statistic that was reported already.
struct PressMark {
    int scope = 0, stat = 0, playerId = 0, value = 0, place = 0;
    std::string name, key;
    RECORD(PressMark, scope, stat, playerId, value, place, name, key)
};

struct PressColumnState {
    int week = -1;  // of the last column, -1 before the first
    int season = 0, lastColumnDay = 0;
    int quietTurn = 0;         // turns without a column
    std::vector<int> streaks;  // four each: player, goals, matches, matches in a row with a goal
    bool primed = false;
    std::vector<PressColumn> items;
    std::vector<PressMark> marks;
    std::vector<std::string> fired;  // one-off columns already used
    RECORD(PressColumnState, week, season, lastColumnDay, quietTurn, streaks, primed, items, marks,
           fired)
};

struct RumourMark {
    std::string clubId;
    int week = 0;
    RECORD(RumourMark, clubId, week)
};

enum class FateKind { None, Champion, Promoted, Relegated, Euro };
ENUM_NAMES(FateKind, None, Champion, Promoted, Relegated, Euro)

// How a club's season ended.
struct ClubFate {
    std::string clubId;
    FateKind kind = FateKind::None;
    RECORD(ClubFate, clubId, kind)
};

// The hero's last match, as everybody talks about it.
struct PlayerPostFacts {
    int day = 0;  // 0 before the first
    std::string opponentId;
    int minutes = 0;       // 0: he watched from the bench
    bool watched = false;  // his club's match, without him
    int goals = 0, assists = 0;
    std::vector<std::string> mates;  // who scored or assisted, scorers first
    float rating = 0;
    int teamScore = 0, opponentScore = 0;
    // 1 won, 0 drawn, -1 lost; a shoot-out counts. 2 and -2: his club is through or out, though the
    // match alone says something else.
    int outcome = 0;
    bool derby = false, isFinal = false;
    int exit = 0, leftMinute = 0;  // how and when he left, as a match result tells it
    bool tired = false;
    bool sentOff = false;       // and not for stopping a sure goal
    bool shootoutMiss = false;  // his kick failed and his side went out
    int xp = 0;                 // what it has taught him
    int reports = 0;            // that he was shown since: the first tells of it
    RECORD(PlayerPostFacts, day, opponentId, minutes, watched, goals, assists, mates, rating,
           teamScore, opponentScore, outcome, derby, isFinal, exit, leftMinute, tired, sentOff,
           shootoutMiss, xp, reports)
};

// How the league ended for his club. When that is news, its table is gone.
struct LastRound {
    int week = 0;  // of his career, in which it is told
    std::string clubId, leagueId;
    Fixture match;
    std::string stage;                     // of the play-offs, if these came last
    int wins = 0, winless = 0, alike = 0;  // the run that it went on with
    int placeBefore = 0, place = 0;
    RECORD(LastRound, week, clubId, leagueId, match, stage, wins, winless, alike, placeBefore,
           place)
};

// How far a pool of lines has come.
struct ToldLines {
    std::string pool;
    int occasion = 0;          // of the last ones that were told: a week, or a match's day
    int first = 0, count = 0;  // which ones they were
    RECORD(ToldLines, pool, occasion, first, count)
};

// What the press wrote about the hero.
struct HeroPressState {
    PlayerPostFacts lastMatch;
    LastRound lastRound;
    std::vector<ToldLines> told;
    // What the hub has told of late, and in which week the last of it.
    std::vector<std::string> headlines;
    int headlineWeek = 0;
    // His last preseason friendly, and the week in which it is talked about.
    int friendlyWeek = -1;
    float friendlyRating = 0;
    std::string friendlyOpponentId;

    int season = 0;
    int teamOfWeek = 0;  // how often he was in it
    int totwWeek = 0, totwRound = 0;
    int expertWeek = 0, expertKind = 0;
    std::vector<ClubFate> fates;
    int fateWeek = 0;

    int rumourSeason = 0, rumourWeek = 0;
    std::string rumourClubId;
    std::vector<std::string> rumourClubs;
    bool rumourSerious = false;
    std::vector<RumourMark> rumoured;
    int confirmWeek = 0;
    std::string confirmClubId;

    int yearAgoWeek = 0, yearAgoPostWeek = 0, yearAgoKind = 0;
    int raceWeek = 0, raceMonth = 0;
    std::vector<AwardCandidate> raceTop;
    RECORD(HeroPressState, lastMatch, lastRound, told, headlines, headlineWeek, friendlyWeek,
           friendlyRating, friendlyOpponentId, season, teamOfWeek, totwWeek, totwRound, expertWeek,
           expertKind, fates, fateWeek, rumourSeason, rumourWeek, rumourClubId, rumourClubs,
           rumourSerious, rumoured, confirmWeek, confirmClubId, yearAgoWeek, yearAgoPostWeek,
           yearAgoKind, raceWeek, raceMonth, raceTop)
};
