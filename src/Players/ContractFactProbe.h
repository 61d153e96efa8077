// Tells developers what each contract expected of the hero, beside what came of it.
#pragma once

#include <memory>
#include <string>
#include <vector>

struct Career;
struct CareerFact;
struct ContractOffer;
struct MatchResult;

class ContractFactProbe {
public:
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

    void Hear(const Career& career, const CareerFact& fact);
    void Close();  // the contract that runs counts as over

    std::vector<Record> closed;  // contracts that are over, the oldest first

private:
    void Open(const Career& career, const ContractOffer& offer);
    void Week(const Career& career);
    void Match(const MatchResult& result, bool league);

    std::unique_ptr<Record> running;
    int seenPlayed = 0;
};
