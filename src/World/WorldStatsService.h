// Statistics of the world's players and the hero side by side, in one kind of competition. Nothing
// is stored: cup goals are dealt out anew from the results, and always to the same players.
#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "Records/Statistics.h"

struct CupState;
struct LeagueState;
struct SaveData;
struct ScorerState;
struct WorldContext;
struct WorldState;

struct StatRow {
    int playerId = 0;  // -1 for the hero
    std::string name;
    std::string clubId;  // of a national tournament, the country
    std::string role;    // a position's id
    bool isHero = false;
    int matches = 0;
    std::array<int, 8> values{};  // by StatKind; clean sheets belong to clubs

    int Get(StatKind kind) const { return values[static_cast<size_t>(kind)]; }
    int& At(StatKind kind) { return values[static_cast<size_t>(kind)]; }
};

namespace WorldStatsService {

std::vector<StatRow> Rows(const SaveData& save, const WorldContext& ctx, StatScope scope,
                          const std::vector<std::string>& clubIds, int heroOvr);
// The hero and whoever has scored, for a race that counts nothing but goals.
std::vector<StatRow> Scorers(const SaveData& save, const WorldContext& ctx, StatScope scope,
                             const std::vector<std::string>& clubIds, int heroOvr);
void Sort(std::vector<StatRow>& rows, StatKind kind);  // the best first
std::vector<StatRow> Race(const SaveData& save, const WorldContext& ctx, StatScope scope,
                          const std::vector<std::string>& clubIds, StatKind kind, int heroOvr);
// Of a national tournament.
std::vector<StatRow> NationalRace(const SaveData& save, const CupState& cup, StatKind kind,
                                  int heroOvr);
// His season, wherever he played it; the tables count what he did in the league of today.
StatRow HeroRow(const SaveData& save, StatScope scope, int heroOvr);
StatRow HeroRow(const SaveData& save, const StatLine& line, int heroOvr);  // of any matches

// What a player is taken to have done, whom nobody watches.
struct Unwatched {
    std::string_view role;
    int ovr = 0, matches = 0;
    int id = 0;
    std::string_view name;
};
int WorldValue(const Unwatched& player, StatKind kind);

// The club's matches in cups, with the goals and assists of its squad's players.
struct CupSeason {
    int matches = 0;
    std::vector<int> goals, assists;
};
CupSeason CupMatches(const WorldState& world, StatScope scope, const std::string& clubId,
                     const std::vector<ScorerState*>& squad);

// Whoever fights for the hero's place plays when he doesn't: so many of the club's matches.
int MatchesOfRival(const SaveData& save, StatScope scope, int ofClub);

int CleanSheets(const LeagueState& division, std::string_view clubId);
int CleanSheetStreak(const LeagueState& division, std::string_view clubId);  // up to now

}  // namespace WorldStatsService
