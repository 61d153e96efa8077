// Award races: the candidates, the player of the month, the best of a national tournament.
#pragma once

#include <optional>
#include <string>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "Platform/Record.h"
#include "Platform/StableList.h"

// One name in a race, or in a team of the season.
struct AwardCandidate {
    std::string name, clubId;
    int goals = 0, assists = 0;
    float score = 0;        // what the vote counts
    bool isPlayer = false;  // the hero himself
    std::string positionShort;
    float rating = 0;
    int playerId = 0;  // of a world player
    RECORD(AwardCandidate, name, clubId, goals, assists, score, isPlayer, positionShort, rating,
           playerId)
};

// One footballer's month in one league.
struct MonthlyPerformance {
    int month = 0;  // counted from the start of the game's calendar
    std::string leagueId, clubId, name, position;
    bool isPlayer = false;
    int matches = 0, goals = 0, assists = 0;
    float ratingSum = 0;
    RECORD(MonthlyPerformance, month, leagueId, clubId, name, position, isPlayer, matches, goals,
           assists, ratingSum)
};

struct MonthlyAwardRecord {
    int month = 0;
    std::string leagueId;
    AwardCandidate winner;
    int playerPlace = 0;  // of the hero, 0 when he was not in the vote
    RECORD(MonthlyAwardRecord, month, leagueId, winner, playerPlace)
};

// Where a performance stands, and which matches were counted: made anew from the lists.
struct MonthlyAwardsCache {
    std::unordered_map<std::string, MonthlyPerformance*> lookup;
    std::unordered_set<std::string> fixtureSet;
};

// The player of the month in every league that the hero has played in.
struct MonthlyAwardsState {
    int firstEligibleMonth = 0;
    int closedThrough = 0;                        // the last month that was awarded
    StableList<MonthlyPerformance> performances;  // of the months still open
    std::vector<std::string> fixtures;            // matches already counted
    std::vector<MonthlyAwardRecord> history;
    Transient<MonthlyAwardsCache> cache;
    RECORD_WITH_CACHE(MonthlyAwardsState, cache, firstEligibleMonth, closedThrough, performances,
                      fixtures, history)
};

// One footballer at a national tournament.
struct TournamentPlayerRecord {
    std::string countryId, name;
    int slot = 0;  // in the squad
    int matches = 0, goals = 0, assists = 0;
    float ratingSum = 0;
    bool isPlayer = false;  // the hero himself
    std::string positionId;
    int playerId = 0, share = 0;  // the world's player, and his place (World/SquadLayout.h)
    RECORD(TournamentPlayerRecord, countryId, name, slot, matches, goals, assists, ratingSum,
           isPlayer, positionId, playerId, share)
};

// The awards of one national tournament.
struct NationalAwardsState {
    bool completeCoverage = true;  // every match was counted
    bool resolved = false;
    StableList<TournamentPlayerRecord> players;
    std::vector<std::string> fixtures;  // matches already counted
    std::optional<AwardCandidate> bestPlayer, topScorer;
    RECORD(NationalAwardsState, completeCoverage, resolved, players, fixtures, bestPlayer,
           topScorer)
};
