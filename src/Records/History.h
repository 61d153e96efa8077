// The seasons behind the hero.
#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <vector>

#include "Platform/Record.h"
#include "Records/Awards.h"
#include "Records/Statistics.h"
#include "Records/Trophies.h"

// A title won somewhere in the world.
struct WorldTitle {
    std::string label, winner;
    std::string winnerId;  // a club or a country; empty for a player
    // 0 a country's champion, 1 a continental cup, 2 a national tournament, 3 the player of the
    // year
    int kind = 0;
    bool own = false;  // of the hero's country, or the hero's
    RECORD(WorldTitle, label, winner, winnerId, kind, own)
};

// One finished season.
struct SeasonRecord {
    int season = 0;
    std::string clubId, leagueId, countryId;
    std::vector<std::string> clubsBefore;  // that he left when it had begun for him
    int place = 0;
    int matches = 0, goals = 0, assists = 0;  // in leagues
    float ratingSum = 0;
    bool changedLeague = false;  // they are of more than one
    bool champion = false, promoted = false, relegated = false;
    bool goldenBoot = false, assistCrown = false;
    bool nationalCup = false, leagueCup = false, superCup = false;
    bool continentalSuperCup = false, continentalCup = false;
    std::string continentalCupId;
    // Each with the club that won it while he was there. The flags above say what there is at least
    // one of; seasons from before this was kept have only them.
    std::vector<TrophyWon> trophies;
    int reputation = 0;
    int64_t marketValue = 0;
    int ovr = 0;
    int64_t joinFee = 0;  // paid for him that season

    int worldPlace = 0, worldRaceSize = 0;  // in the vote for the player of the year
    int divisionPlace = 0;  // in that for his division's best player; 0 when he wasn't in it
    bool ballonDor = false, awardXpRecorded = false;
    int ballonDorXp = 0, ballonDorCeremonyDay = 0;
    bool ballonDorCeremonySeen = false;
    bool leaguePlayerOfSeason = false, youngPlayer = false, europeanShoe = false;
    bool defenderOfSeason = false, teamOfSeason = false;
    std::vector<AwardCandidate> seasonTeam;
    std::vector<WorldTitle> worldTitles;
    std::vector<AwardCandidate> ballonDorTop;
    StatBook book;
    BestMatch best;
    RECORD(SeasonRecord, season, clubId, leagueId, countryId, clubsBefore, place, matches, goals,
           assists, ratingSum, changedLeague, champion, promoted, relegated, goldenBoot,
           assistCrown, nationalCup, leagueCup, superCup, continentalSuperCup, continentalCup,
           continentalCupId, trophies, reputation, marketValue, ovr, joinFee, worldPlace,
           worldRaceSize, divisionPlace, ballonDor, awardXpRecorded, ballonDorXp,
           ballonDorCeremonyDay, ballonDorCeremonySeen, leaguePlayerOfSeason, youngPlayer,
           europeanShoe, defenderOfSeason, teamOfSeason, seasonTeam, worldTitles, ballonDorTop,
           book, best)

    bool With(const std::string& club) const;  // wherever he ended it
    bool Played() const { return matches > 0 || book.OfClubs().matches > 0; }
    float AverageRating() const {
        return matches < 1 ? 0 : ratingSum / static_cast<float>(matches);
    }
    void Take(std::vector<TrophyWon> won);
    std::vector<TrophyWon> Trophies() const;
    template <class Test>
    int TrophiesThat(Test test) const {
        const std::vector<TrophyWon> won = Trophies();
        return static_cast<int>(std::count_if(won.begin(), won.end(), test));
    }
    int Won(ClubTrophy trophy) const;
    bool WonHere(ClubTrophy trophy) const;  // with the club in which he ended it
    int CupsWon() const;
    // Whether the season has something for the trophy shelf; league cups and super cups are not
    // enough.
    bool HasTrophy() const;
};
