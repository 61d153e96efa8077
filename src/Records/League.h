// A league: its clubs, matches and table. Groups and league phases of cups are leagues too.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Platform/Record.h"
#include "Platform/StableList.h"

struct Fixture {
    int round = 0;
    std::string homeId, awayId;
    bool played = false;
    int homeGoals = 0, awayGoals = 0;
    RECORD(Fixture, round, homeId, awayId, played, homeGoals, awayGoals)

    bool Involves(std::string_view clubId) const { return homeId == clubId || awayId == clubId; }

    // As one of its two clubs sees it.
    struct Side {
        const std::string& opponentId;
        bool home = false;
        int scored = 0, conceded = 0;

        int Outcome() const { return scored > conceded ? 1 : scored < conceded ? -1 : 0; }
    };
    Side Of(std::string_view clubId) const {
        return homeId == clubId ? Side{awayId, true, homeGoals, awayGoals}
                                : Side{homeId, false, awayGoals, homeGoals};
    }
};

// A row of a table.
struct ClubStanding {
    std::string clubId;
    int played = 0, won = 0, drawn = 0, lost = 0;
    int goalsFor = 0, goalsAgainst = 0;
    int points = 0;
    RECORD(ClubStanding, clubId, played, won, drawn, lost, goalsFor, goalsAgainst, points)

    int GoalDifference() const { return goalsFor - goalsAgainst; }
};

// One division, a zone of a split one, a group, or a league phase.
struct LeagueState {
    std::string leagueId;  // a zone of a split league ends with "_z" and its number
    std::vector<std::string> clubIds;
    int round = 0;    // rounds played
    int circles = 2;  // how often each pair meets
    StableList<Fixture> fixtures;
    std::vector<ClubStanding> standings;
    int stageSplitRound = 0;                  // where a split season turns, 0 when it does not
    std::vector<ClubStanding> previousStage;  // the table of the closed stage
    std::vector<std::string> stageChampionIds;
    RECORD(LeagueState, leagueId, clubIds, round, circles, fixtures, standings, stageSplitRound,
           previousStage, stageChampionIds)
};
