// The season of the world around the hero: its league rounds and cups week by week, and its turn
// into the next one. It needs no hero; where there is one, his own matches are already recorded.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Context/WorldContext.h"
#include "Platform/Date.h"
#include "Records/Report.h"
#include "Season/Goals.h"
#include "Season/SeasonService.h"

struct BalanceConfig;
struct CareerState;
struct NameBankDef;
class Random;

// What a week of the world is played with.
struct WorldSeason {
    WorldContext ctx;
    const BalanceConfig& config;
    const NameBankDef& nameBank;  // for countries without one
    Random& random;
    int season = 1;
    int matchWeek = 1;
    std::string heroClubId = {};  // whose news is told; empty without a hero
    // Told when the hero's club came through a round of its national cup, with the round's number.
    std::function<void(int round)> onCupRound = {};
    // Told whom his club has met in a cup without him, and the score from its side.
    std::function<void(const std::string& opponentId, Goals goals)> onMissedMatch = {};

    WorldState& World() const { return *ctx.world; }
};

// Whose rival and namesakes a transfer window minds; nobody's in a world without a hero.
struct TransferHero {
    const CareerState* career = nullptr;
    std::string lastName = {};
};

// League rounds.
namespace SeasonRounds {

int SeasonWeeks(const WorldSeason& run);
void PlayMidweek(const WorldSeason& run);
void PlayWeekend(const WorldSeason& run);

}  // namespace SeasonRounds

// The season's cups: national cups, league cups, continental cups and super cups.
namespace SeasonCups {

ReportLines Create(const WorldSeason& run);  // how the draws went for his club
// Plays every cup that has a step this week; returns what happened to the hero's club.
ReportLines ResolveRounds(const WorldSeason& run);
bool PlaysThisWeek(const WorldSeason& run, const CupState& cup);
std::vector<std::string> ClubsOfCountry(const WorldSeason& run, const CountryDef& country);

}  // namespace SeasonCups

// The tournaments of national teams in the summer after a season.
namespace SeasonNations {

void CreateFinals(const WorldSeason& run, int finishedSeason);

}  // namespace SeasonNations

// From one season to the next.
namespace SeasonTurn {

// A world for a new career: divisions, squads and the first season's cups.
WorldState NewWorld(const WorldDef& definition, const BalanceConfig& config,
                    const NameBankDef& nameBank, Random& random);

// Continental places and super cups, from the final tables.
void CapturePlaces(const WorldSeason& run);
SeasonService::RollOverResult RollOver(const WorldSeason& run,
                                       const PlayoffService::Outcome* heroPlayoff);
// Players age, and the summer's transfer window is planned after the last Saturday; the new
// season's cups are made. The season is the new one.
ReportLines Summer(const WorldSeason& run, const TransferHero& hero, Date lastSaturday);

}  // namespace SeasonTurn

// The transfer window between clubs: its deals come true week by week.
namespace SeasonWindow {

// Gives the deals of the window that comes their days, and the press its rumours.
void Schedule(const WorldSeason& run, const CareerState* career, Date from);
// Plans the winter's deals in the week that ends on its first Saturday.
void OpenInWinter(const WorldSeason& run, const TransferHero& hero, Date saturday);

}  // namespace SeasonWindow
