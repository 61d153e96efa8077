// The bonuses of a contract that take longer than a match: what a season pays at its end, and the
// raises after so many matches.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

struct CareerState;
struct MatchResult;

namespace SeasonBonusService {

// A new contract counts anew. Who comes in winter is paid nothing for the season that he joins.
void ResetForContract(CareerState& career, bool sameClub, bool inWinter);

// The line of a raise that he has just earned, or nothing.
std::string CountMatch(CareerState& career, const MatchResult& result, bool startedInLeague,
                       std::string_view positionId);
std::string CountCap(CareerState& career);

struct Season {
    int place = 0;  // 0 for none
    bool relegated = false, continental = false, inEurope = true;
};
// Before tax; the titles are of what he has earned. The next season counts anew.
int64_t SeasonMoney(CareerState& career, const Season& season, std::vector<std::string>& titles);

}  // namespace SeasonBonusService
