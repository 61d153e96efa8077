// What a played match leaves in the hero's records: statistics, experience, energy, morale, and the
// cards with their bans. Each competition counts its own cards.
#pragma once

#include <string>

#include "Records/Report.h"

struct BalanceConfig;
struct CareerTotals;
struct DisciplineRules;
struct MatchResult;
struct OriginDef;
struct PlayerState;
struct PositionDef;
struct StatLine;
enum class StatScope;

enum class MatchCompetition {
    League,
    DomesticCup,
    Continental,
    National,
    LeagueCup,
    SuperCup,
    ContinentalSuperCup,
};

namespace CareerProgression {

StatScope ScopeOf(MatchCompetition competition);

struct BookedMatch {
    const MatchResult& result;
    MatchCompetition competition = MatchCompetition::League;
};
void ApplyMatchResult(PlayerState& player, const BookedMatch& match, const BalanceConfig& config,
                      const OriginDef* origin, const PositionDef* position);
void SeedBooks(PlayerState& player);  // of careers from before there were books
void AddMatch(CareerTotals& totals, const MatchResult& result);
void AddMatch(StatLine& line, const MatchResult& result);
float XpAgeMultiplier(int age, const BalanceConfig& config);

// ---- Cards and bans ----
// The news of it; empty without a card that costs something. The number of league matches that the
// club has played counts this one. Only in Europe is the continent's cup a European one.
ReportLines ApplyDiscipline(PlayerState& player, const MatchResult& result,
                            const BalanceConfig& config, MatchCompetition competition,
                            const DisciplineRules& rules, int leagueMatchesPlayed,
                            bool inEurope = true);
// What one more yellow card costs him in the match that comes; empty when it costs nothing.
std::string YellowWarning(const PlayerState& player, const BalanceConfig& config,
                          MatchCompetition competition, const DisciplineRules& rules,
                          int leagueMatchesPlayed, bool inEurope = true);
int SuspensionFor(const PlayerState& player, MatchCompetition competition);
void ServeSuspension(PlayerState& player, MatchCompetition competition, int matches);
void WipeContinentalYellows(PlayerState& player);
void ExpireContinentalYellows(PlayerState& player);  // with the bans that came from them
std::string CompetitionName(MatchCompetition competition, bool inEurope = true);  // "в чемпионате"
std::string SuspensionSummary(const PlayerState& player, bool inEurope);

}  // namespace CareerProgression
