// What a week's pass of the columns works with: candidates from races and runs, and the marks that
// keep them from coming again.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Press/LeagueRuns.h"
#include "Records/Press.h"
#include "Records/Statistics.h"

struct LeagueState;
struct ScorerState;
struct StatRow;

namespace PressColumns {

enum Priority { AboutHero, InLeague, InWorld };

struct Candidate {
    int priority = InWorld, order = 0;
    PressColumn column;
    std::string fire = {};  // the key of what is told once a season; empty when it may come again
};

// Where a race is run, and who prints it.
struct Field {
    StatScope scope = StatScope::League;
    std::string countryId, leagueId;
};

struct LeagueRace {
    bool heroTakesPart = true;
    Priority priority = InLeague;
    bool breakawayAllowed = false;
    int record = 0, round = 0, rounds = 0;  // of the league, when one may be beaten
};

class Pass {
public:
    Pass(PressColumnState& state, int day) : state(state), day(day) {}

    // Rows are sorted by the statistic.
    void Race(std::vector<StatRow>& rows, StatKind stat, const Field& field,
              const LeagueRace& race);
    void HeroPlace(const std::vector<StatRow>& rows, StatKind stat, const Field& field);
    // False when he isn't far ahead, or when that was told.
    bool Breakaway(const StatRow& leader, const StatRow& second, const Field& field,
                   Priority priority);
    void RecordPace(const StatRow& leader, const Field& field, const LeagueRace& race);
    void CleanSheets(const LeagueState& division, const std::string& clubId, const Field& field);
    void ClubRuns(const LeagueState& division, const LeagueRuns& runs, const Field& field,
                  Priority priority);
    void PlayerStreaks(const LeagueState& division, const std::vector<ScorerState*>& scorers,
                       const Field& field, Priority priority);
    void HeroRun(int run, const std::string& clubId, const Field& field);

    // The order in which they are considered.
    std::vector<Candidate> Sorted();
    void KeepStreaks() { state.streaks = std::move(newStreaks); }

private:
    bool Add(int priority, int order, PressColumn column, std::string fire = {},
             const StatRow* other = nullptr);
    void Milestone(int priority, int order, const StatRow& row, StatKind stat, const Field& field,
                   const std::string& who, int place);

    PressColumnState& state;
    int day;
    std::vector<Candidate> candidates;
    std::vector<int> newStreaks;
};

PressMark& Mark(PressColumnState& state, const std::string& key);
std::string RaceKey(std::string_view family, StatScope scope, int stat, std::string_view leagueId);
PressColumn Column(ColumnKind kind, StatKind stat, const StatRow& row, const Field& field);
// His place in a race, from 1; 0 while he has nothing to show.
int HeroPlaceIn(const std::vector<StatRow>& rows, StatKind stat);
int Reached(const std::vector<int>& thresholds, int value);  // the highest one, or 0

}  // namespace PressColumns
