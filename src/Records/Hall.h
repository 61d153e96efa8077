// The hall of fame: a card for each finished career, across all slots.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Platform/Record.h"

struct HallEntry {
    std::string firstName, lastName, positionId;
    int seasons = 0, ageAtEnd = 0;
    std::string clubId, clubName;  // his last one
    int matches = 0, goals = 0, assists = 0, caps = 0;
    int ballonDors = 0, titles = 0, nationalCups = 0, continentalCups = 0;
    int leagueCups = 0, superCups = 0;
    int bestWorldPlace = 0;  // in the vote for the player of the year, 0 for none
    int followers = 0;
    int rank = 0;  // of the career, from unfulfilled to legend
    std::string rankTitle;
    int64_t finishedUnixTime = 0;
    std::string afterCareer, afterCareerKey;
    std::string challengeId;
    int challengeMedal = 0;  // -1 for a challenge that was not met
    std::string countryId;
    std::vector<std::string> children;  // sons, who may follow him
    std::string mother;                 // theirs; empty when another woman has come since
    std::vector<std::string> clubIds;
    int64_t heirOfKey = 0;
    std::string heirOfName;
    int generation = 1;
    bool heirPupil = false;
    int bestSeasonGoals = 0;
    int64_t maxFee = 0;
    int capDebutAge = 0;
    int shirtNumber = 0;                              // 0 on older cards
    std::string mainClubId;                           // where he was longest; empty on older cards
    int tournamentsWon = 0, nationsLeagueTitles = 0;  // with his country
    std::vector<std::string> tournaments;             // those that he won; empty on older cards
    int portraitId = 0;                               // 0 on older cards
    RECORD(HallEntry, firstName, lastName, positionId, seasons, ageAtEnd, clubId, clubName, matches,
           goals, assists, caps, ballonDors, titles, nationalCups, continentalCups, leagueCups,
           superCups, bestWorldPlace, followers, rank, rankTitle, finishedUnixTime, afterCareer,
           afterCareerKey, challengeId, challengeMedal, countryId, children, mother, clubIds,
           heirOfKey, heirOfName, generation, heirPupil, bestSeasonGoals, maxFee, capDebutAge,
           shirtNumber, mainClubId, tournamentsWon, nationsLeagueTitles, tournaments, portraitId)

    const std::string& ShirtClubId() const { return mainClubId.empty() ? clubId : mainClubId; }
    int Trophies() const {
        return titles + nationalCups + continentalCups + leagueCups + superCups;
    }
};

struct HallBook {
    std::vector<HallEntry> entries;  // the greatest first
    RECORD(HallBook, entries)
};
