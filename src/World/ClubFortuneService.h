// How clubs rise and fall over the years: with their results, and sometimes at a stroke.
#pragma once

#include <string>
#include <vector>

#include "Records/Clubs.h"

struct BalanceConfig;
struct ClubStanding;
struct WorldContext;
class Random;

namespace ClubFortuneService {

constexpr int NewsWeeks = 6;  // of the new season in which its events are still news

// At a season's end, before the leagues turn; the season is the one that comes. The strokes of
// fortune stay in the world until the next one.
void Apply(const WorldContext& ctx, const BalanceConfig& config, Random& random, int nextSeason);

// A club's change against the strength that its designer gave it.
struct Club {
    float defined = 0, change = 0;
};
struct Season {  // places count from 0
    int expected = 0, place = 0, clubs = 1;
    float temper = 1;
    double noise = 0;  // -1 to 1
};
float Next(const Club& club, const Season& season, const BalanceConfig& config);
float Limit(const Club& club, const BalanceConfig& config);
float Headroom(float strength, const BalanceConfig& config);  // the share of a rise that is left
float Temper(const std::string& clubId);                      // how much results move it, for ever

// The clubs of a table, the strongest first.
std::vector<std::string> ByStrength(const WorldContext& ctx,
                                    const std::vector<ClubStanding>& table);

bool IsRise(Kind kind);
std::string Line(Kind kind, const std::string& clubName);

}  // namespace ClubFortuneService
