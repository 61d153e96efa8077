// A card for each finished career, across all slots. It stays empty for now: no card is kept.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "Platform/Record.h"

struct CareerState;
struct PlayerState;

namespace CareerVerdict {
struct Result;
}

struct HallEntry {
    std::string firstName, lastName, positionId;
    int seasons = 0, ageAtEnd = 0;
    std::string clubId, clubName;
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
    std::vector<std::string> clubIds;
    int64_t heirOfKey = 0;
    std::string heirOfName;
    int generation = 1;
    bool heirPupil = false;
    int bestSeasonGoals = 0;
    int64_t maxFee = 0;
    int capDebutAge = 0;
    RECORD(HallEntry, firstName, lastName, positionId, seasons, ageAtEnd, clubId, clubName, matches,
           goals, assists, caps, ballonDors, titles, nationalCups, continentalCups, leagueCups,
           superCups, bestWorldPlace, followers, rank, rankTitle, finishedUnixTime, afterCareer,
           afterCareerKey, challengeId, challengeMedal, countryId, children, clubIds, heirOfKey,
           heirOfName, generation, heirPupil, bestSeasonGoals, maxFee, capDebutAge)
};

namespace HallOfFame {

constexpr int MaxEntries = 50;

inline std::vector<HallEntry> Read() {
    return {};
}
inline bool Add(const HallEntry&) {
    return false;
}
inline HallEntry EntryOf(const PlayerState&, const CareerState&, int /*caps*/,
                         const std::string& /*clubName*/, const CareerVerdict::Result&,
                         const std::string& /*afterCareer*/, const std::string& /*afterCareerKey*/,
                         const std::function<bool(const std::string&)>& /*isDaughter*/,
                         int /*firstCapAge*/) {
    return {};
}

}  // namespace HallOfFame
