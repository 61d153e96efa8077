// The hero's career in the national team.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Platform/Record.h"
#include "Records/Awards.h"
#include "Records/Staff.h"

struct NationalFriendly {
    int season = 0, slot = 0;  // of the season's friendlies
    std::string opponentId;
    bool home = false, played = false;
    int goalsFor = 0, goalsAgainst = 0;
    RECORD(NationalFriendly, season, slot, opponentId, home, played, goalsFor, goalsAgainst)
};

// A tournament that the hero took part in.
struct NationalTournamentRecord {
    std::string tournamentId, displayName;
    int season = 0;
    std::string result;  // as it is told
    bool won = false, semiFinal = false;
    int matches = 0, goals = 0;  // the hero's
    bool awardsResolved = false, awardsSeen = false;
    std::optional<AwardCandidate> bestPlayer, topScorer;

    bool WonAward() const {  // himself
        return (bestPlayer && bestPlayer->isPlayer) || (topScorer && topScorer->isPlayer);
    }
    RECORD(NationalTournamentRecord, tournamentId, displayName, season, result, won, semiFinal,
           matches, goals, awardsResolved, awardsSeen, bestPlayer, topScorer)
};

struct NationalState {
    bool calledUp = false, everCalledUp = false;
    bool pendingMatch = false;
    int windowMatchesPlayed = 0;  // in the break that runs
    int caps = 0, goals = 0;
    int firstCapAge = 0;
    int trust = 0;  // of the national coach
    bool trustSeeded = false;

    bool pendingTournamentMatch = false;
    std::string tournamentId;  // being played; empty for none
    int tournamentsPlayed = 0, tournamentsWon = 0;
    std::string lastTournamentResult;
    int nationsLeagueTitles = 0;
    std::vector<int> nationsLeagueTitleSeasons;
    int nationsLeaguePlayedEdition = 0;
    std::vector<NationalFriendly> friendlies;
    std::vector<NationalTournamentRecord> tournamentHistory;

    bool lastStarted = false, lastStartedKnown = false;
    bool captain = false, everCaptain = false;
    int captainSince = 0;  // a season
    int captainBenchMatches = 0;
    bool farewellAnnounced = false, farewellPlayed = false, retiredFromNational = false;
    int farewellSeason = 0;

    std::string coachName;
    CoachBias coachBias = CoachBias::Result;
    int coachSince = 0;  // a season
    bool coachChangeDue = false;
    int tournamentStartCaps = 0, tournamentStartGoals = 0;  // what he had when the tournament began
    int placeRivalId = 0;  // who was called up beside him, for the same place
    RECORD(NationalState, calledUp, everCalledUp, pendingMatch, windowMatchesPlayed, caps, goals,
           firstCapAge, trust, trustSeeded, pendingTournamentMatch, tournamentId, tournamentsPlayed,
           tournamentsWon, lastTournamentResult, nationsLeagueTitles, nationsLeagueTitleSeasons,
           nationsLeaguePlayedEdition, friendlies, tournamentHistory, lastStarted, lastStartedKnown,
           captain, everCaptain, captainSince, captainBenchMatches, farewellAnnounced,
           farewellPlayed, retiredFromNational, farewellSeason, coachName, coachBias, coachSince,
           coachChangeDue, tournamentStartCaps, tournamentStartGoals, placeRivalId)

    // In a window of the season, or at a tournament.
    bool MatchPending() const { return pendingMatch || pendingTournamentMatch; }
    bool HasTournamentRecord(std::string_view id, int season) const;
    // What he played with his country in the summer before a season; nothing when he stayed at
    // home.
    const NationalTournamentRecord* SummerBefore(int season) const;
    std::vector<std::string> WonTournaments() const;  // an id for each
};
