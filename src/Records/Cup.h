// Cups: knockout ties with whatever comes before them, for clubs and for nations.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Platform/Record.h"
#include "Platform/StableList.h"
#include "Records/Awards.h"
#include "Records/League.h"

// One pairing. The winner of a shoot-out has one goal more in his total, so that the goals alone
// tell who went through; the flags say which side holds it.
struct CupTie {
    int round = 0;
    std::string homeId, awayId;
    int homeGoals = 0, awayGoals = 0;  // of all legs
    bool played = false, homeShootoutGoal = false;
    bool twoLegs = false;
    int leg = 0;  // legs played
    // In the first leg, by the tie's home and away club.
    int firstHomeGoals = 0, firstAwayGoals = 0;
    bool awayShootoutGoal = false, extraTime = false;
    int homePenalties = 0, awayPenalties = 0;
    int step = -1;  // in the cup's calendar, -1 when it has none
    RECORD(CupTie, round, homeId, awayId, homeGoals, awayGoals, played, homeShootoutGoal, twoLegs,
           leg, firstHomeGoals, firstAwayGoals, awayShootoutGoal, extraTime, homePenalties,
           awayPenalties, step)

    bool Involves(std::string_view clubId) const { return homeId == clubId || awayId == clubId; }
    const std::string& OpponentOf(std::string_view clubId) const {
        return homeId == clubId ? awayId : homeId;
    }
    // Who hosts the leg that comes: the first of two is played at the away club's ground.
    const std::string& LegHomeId() const { return twoLegs && leg == 0 ? awayId : homeId; }
    const std::string& LegAwayId() const { return twoLegs && leg == 0 ? homeId : awayId; }
    // Empty until the tie is decided.
    std::string WinnerId() const;
    std::string LoserId() const;
    bool HasPenaltyScore() const { return homePenalties + awayPenalties > 0; }
};

// One cup of one season.
struct CupState {
    std::optional<NationalAwardsState> nationalAwards;  // of a national tournament
    std::string cupId, displayName;
    std::string countryId;  // empty for continental cups
    int season = 0, round = 0;
    bool twoLegs = false;
    int lastStepWeek = 0;
    int twoLegsAbove = 0;  // rounds are single matches again when no more clubs than this are left
    int stepsPlayed = 0;
    std::vector<std::string> clubIds;  // still in
    StableList<CupTie> ties;           // of this round
    StableList<CupTie> history;        // of earlier rounds

    std::optional<LeagueState> leaguePhase;
    int leaguePhaseMatchdays = 0;
    bool inLeaguePhase = false;
    StableList<LeagueState> groups;
    bool inGroupStage = false;
    int groupSize = 0, advancePerGroup = 0, advanceBestThirds = 0;
    bool inPlayoffRound = false;  // between the league phase and the last sixteen

    std::vector<std::string> directQualified;  // through to the main stage already
    std::vector<std::string> pendingEntrants, directEntrants;
    bool directRule = false;
    std::vector<std::string> priorityEntrants;
    bool inQualifyingRound = false;
    int preliminaryRounds = 0;
    std::vector<std::string> lateEntrants;
    int lateEntryRound = 0;

    bool twoLegSemi = false;
    bool realCalendar = false;
    std::vector<int> calendarWeeks;  // of its rounds
    std::string dropsToCupId;        // where its losers go on
    bool started = false;
    std::string winnerId;
    bool finished = false;
    RECORD(CupState, nationalAwards, cupId, displayName, countryId, season, round, twoLegs,
           lastStepWeek, twoLegsAbove, stepsPlayed, clubIds, ties, history, leaguePhase,
           leaguePhaseMatchdays, inLeaguePhase, groups, inGroupStage, groupSize, advancePerGroup,
           advanceBestThirds, inPlayoffRound, directQualified, pendingEntrants, directEntrants,
           directRule, priorityEntrants, inQualifyingRound, preliminaryRounds, lateEntrants,
           lateEntryRound, twoLegSemi, realCalendar, calendarWeeks, dropsToCupId, started, winnerId,
           finished)

    // Rounds until one club is left, and all rounds with those played.
    int RoundsLeft() const;
    int TotalRounds() const;
};

// A place in a continental cup of the coming season.
struct EuroSlot {
    std::string clubId, cupId;
    std::string reason;     // as it is told
    bool direct = false;    // without qualifying
    bool champion = false;  // as the holder of the title
    RECORD(EuroSlot, clubId, cupId, reason, direct, champion)
};

struct SuperCupDraw {
    std::string cupId, countryId;
    std::vector<std::string> clubIds;
    RECORD(SuperCupDraw, cupId, countryId, clubIds)
};

struct NationsLeagueSeat {
    std::string countryId;
    int tier = 0;  // 0 is the top one
    RECORD(NationsLeagueSeat, countryId, tier)
};
