// Who coaches a club in a season, and when he has to go.
#pragma once

#include <functional>
#include <string>

#include "Records/Staff.h"

struct BalanceConfig;
struct CareerState;
struct LeagueState;
struct NameBankDef;
struct PlayerState;
class Random;

namespace CoachService {

// ---- Who coaches a club: the same man in every career, for two to five seasons ----
CoachState ForClub(const std::string& clubId, int season, const NameBankDef& names);

// ---- When he has to go ----
int ExpectedPlace(const LeagueState* division, const std::string& clubId,
                  const std::function<float(const std::string&)>& strength);
// A week of the watch over him; true when he is sacked.
bool WatchWeek(CareerState& career, int actualPlace, int expectedPlace, int roundsPlayed,
               const BalanceConfig& config);
struct SeasonFate {
    int finalPlace = 0, expectedPlace = 0;
    bool relegated = false;
    bool heroLeaves = false;
    int coachSince = 0, season = 0;
};
bool SacksAtSeasonEnd(const SeasonFate& fate, const BalanceConfig& config);
// Brings in the next one; the news of it.
std::string Sack(CareerState& career, const PlayerState& player, const NameBankDef& names,
                 Random& random, const std::string& clubName, int leftSeason = 0);
bool ArrivedLastWeek(const CareerState& career);

}  // namespace CoachService
