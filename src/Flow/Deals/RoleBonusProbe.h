// Tells developers how often each bonus of a match would have been earned, by position, and how
// clubs fare, by the third of their league. It is off until a measurement switches it on; then it
// counts for as long as the program runs.
#pragma once

#include <array>
#include <map>
#include <string>

struct MatchResult;

namespace RoleBonusProbe {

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

extern bool On;
extern std::map<std::string, Tally> ByPosition;
extern std::array<TeamTally, 3> ByTier;  // the strongest third is the last

void Team(int tier, const MatchResult& result, bool league, bool started);
void Bench(int tier, bool league);
void Match(const std::string& positionId, const MatchResult& result);
void Reset();

}  // namespace RoleBonusProbe
