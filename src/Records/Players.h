// The named players of the world, their transfers and their records.
#pragma once

#include <cstdint>
#include <string>

#include "Platform/Record.h"

// A named footballer of a club. What makes him a person travels packed in `lf`, to keep the save of
// eight thousand players small.
struct ScorerState {
    std::string name, clubId;
    int share = 1;               // names his place in the squad (World/SquadLayout.h)
    int goals = 0, assists = 0;  // this season, in his present league
    std::string lf;
    int id = 0;  // 0 for a scorer who is only a name
    int age = 0, ovr = 0;
    std::string nat;
    int cGoals = 0, cAssists = 0;  // before
    int boots = 0, pots = 0;       // golden boots, players of the season
    int balls = 0, top3 = 0;       // players of the year, and second or third places
    std::string trail;  // his last four clubs before this one, oldest first, joined by ';'
    int moves = 0;
    int bestFee = 0, bestAt = 0;         // the highest fee paid for him, and on which move
    int leftGoals = 0, leftAssists = 0;  // of those before: this season, in a league he has left
    RECORD_KEYS(ScorerState, 16, "name, clubId, share, goals, assists, lf", name, clubId, share,
                goals, assists, lf)

    // Wherever he played; a league's own races count only what he did there.
    int SeasonGoals() const { return goals + leftGoals; }
    int SeasonAssists() const { return assists + leftAssists; }
    void LeaveLeague();
    // The club that paid the highest fee; empty when nobody remembers.
    std::string BestFeeClub() const;
    void BeforeWrite();
    void AfterRead();
};

struct RetiredStar {
    ScorerState player;  // as he retired
    int season = 0;
    RECORD(RetiredStar, player, season)
};

// A completed transfer.
struct TransferRecord {
    int playerId = 0;
    std::string name, fromClubId, toClubId;
    int64_t fee = 0;
    int day = 0;
    RECORD(TransferRecord, playerId, name, fromClubId, toClubId, fee, day)
};

struct WorldRecord {
    std::string key, holder;
    int playerId = 0;
    std::string clubId;
    int year = 0;
    int64_t value = 0;
    bool hero = false;  // held by the hero
    RECORD(WorldRecord, key, holder, playerId, clubId, year, value, hero)
};

// The hero's competitor for his place in the team.
struct RivalState {
    std::string name;  // empty when there is none
    int ovr = 0;
    float condition = 0, practice = 0;
    int injuryWeeksLeft = 0, startsThisSeason = 0, weeksAtClub = 0;
    int benchedInRow = 0;
    int vacantWeeksLeft = 0;           // until the club finds a new one
    int playerId = 0, incomingId = 0;  // the world player he is, and the one who is coming
    int ovrAdjust = 0;
    bool strengthSynced = false;
    float preseason = 0;  // the impression he made
    RECORD(RivalState, name, ovr, condition, practice, injuryWeeksLeft, startsThisSeason,
           weeksAtClub, benchedInRow, vacantWeeksLeft, playerId, incomingId, ovrAdjust,
           strengthSynced, preseason)

    bool Exists() const { return !name.empty(); }
    bool IsInjured() const { return injuryWeeksLeft > 0; }
};
