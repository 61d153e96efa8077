// What a footballer's matches added up to: the counters that a career, its seasons and its
// contracts share.
#pragma once

#include <string>
#include <vector>

#include "Platform/Record.h"

// A counted deed of a match.
enum class StatKind {
    Goals,
    Assists,
    KeyPasses,
    Tackles,
    Interceptions,
    Duels,
    Blocks,
    CleanSheets
};
ENUM_NAMES(StatKind, Goals, Assists, KeyPasses, Tackles, Interceptions, Duels, Blocks, CleanSheets)

// The competitions that statistics are kept apart by.
enum class StatScope { League, Cup, Continental, National };
ENUM_NAMES(StatScope, League, Cup, Continental, National)

// The counters of one scope.
struct StatLine {
    int matches = 0, minutes = 0;
    int goals = 0, assists = 0, keyPasses = 0;
    int tackles = 0, interceptions = 0, duels = 0, blocks = 0;
    RECORD(StatLine, matches, minutes, goals, assists, keyPasses, tackles, interceptions, duels,
           blocks)

    int Get(StatKind kind) const;
    void Add(const StatLine& other);
    StatLine Without(const StatLine& part) const;
};

// Statistics by competition.
struct StatBook {
    static constexpr int Scopes = 4;
    std::vector<StatLine> lines;  // one a scope; older books may hold fewer
    RECORD(StatBook, lines)

    // The line of a scope, made when the book does not have it yet.
    StatLine& Of(StatScope scope);
    StatLine Total() const;
    StatLine OfClubs() const;  // without his country's matches
};

// The match that he will tell of.
struct BestMatch {
    std::string teamId, opponentId;  // clubs, or countries
    bool home = false;
    int day = 0;  // of the game's calendar
    int scored = 0, conceded = 0;
    int goals = 0, assists = 0;  // his own
    float rating = 0;            // 0 while there is none
    RECORD(BestMatch, teamId, opponentId, home, day, scored, conceded, goals, assists, rating)
};

// Totals of all matches, whatever the competition.
struct CareerTotals {
    int matches = 0, minutes = 0;
    int goals = 0, assists = 0, tackles = 0;
    float ratingSum = 0;
    RECORD(CareerTotals, matches, minutes, goals, assists, tackles, ratingSum)

    CareerTotals Without(const CareerTotals& part) const;
    float AverageRating() const {
        return matches < 1 ? 0 : ratingSum / static_cast<float>(matches);
    }
};
