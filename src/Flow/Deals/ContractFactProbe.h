// Tells developers what a contract expected of the hero, beside what came of it. It is off until a
// measurement switches it on; then one record a contract is kept for as long as the program runs.
#pragma once

#include <string>
#include <vector>

struct ContractOffer;

namespace ContractFactProbe {

struct Played {
    int apps = 0, goals = 0, assists = 0;
};

// A season of the contract, in league rounds.
struct Segment {
    int rounds = 0, apps = 0;
    int avail = 0, starts = 0;  // rounds for which he was available, and those that he started
    float score = 0;            // what he was worth to clubs at its beginning
};

struct Record {
    std::string clubId;
    bool loan = false;
    int ovrAtSigning = 0, ageAtSigning = 0, seasonsSigned = 0;
    float clubStrength = 0, scoreAtSigning = 0;
    float expShare = 0, expMatches = 0, expGoals = 0, expAssists = 0;
    float expCaps = 0, expAwards = 0, expTrophies = 0;  // a season
    float seasonRounds = 0;                             // that the club was expected to play

    int rounds = 0;
    Played league, other;
    int caps = 0, awardUnits = 0, trophySeasons = 0;
    std::vector<Segment> segments;

    float Seasons() const;  // how long it ran, by its club's rounds
};

extern bool On;
extern std::vector<Record> Closed;  // contracts that are over, the oldest first

// Of the hero on the day he signs.
struct Signing {
    int ovr = 0, ageYears = 0;
    float clubStrength = 0, score = 0;
    int clubLeaguePlayed = 0;
};
void Open(const ContractOffer& offer, const Signing& signing);  // the one before is over

void Week(int clubLeaguePlayed, float score);
void Match(bool league, int goals, int assists);
void Round(bool available, bool started);
void Cap();
void Awards(int units);
void TrophySeason();
void Close();
void Reset();

}  // namespace ContractFactProbe
