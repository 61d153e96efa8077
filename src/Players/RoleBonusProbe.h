// Tells developers how often each bonus of a match would have been earned, by position, and how
// clubs fare, by the third of their league.
#pragma once

#include <array>
#include <map>
#include <string>

struct Career;
struct CareerFact;
struct MatchResult;

class RoleBonusProbe {
public:
    // How many matches brought so many of something; the last counts all above it.
    template <size_t Size>
    using Histogram = std::array<int, Size>;

    struct Tally {
        int apps = 0;
        double goals = 0, assists = 0, minutes = 0;
        std::array<double, 16> hits = {};  // by kind of bonus, at its usual threshold
        Histogram<8> defense = {}, duels = {}, blocks = {}, playmaking = {};
        Histogram<12> rating = {};  // half a point each, from 4
    };
    struct TeamTally {
        int apps = 0, leagueApps = 0, wins = 0, starts = 0;
        int bench = 0, benchLeague = 0;
        double leaguePoints = 0;
    };

    void Hear(const Career& career, const CareerFact& fact);

    std::map<std::string, Tally> byPosition;
    std::array<TeamTally, 3> byTier;  // the strongest third is the last

private:
    void Match(const std::string& positionId, const MatchResult& result);
};
