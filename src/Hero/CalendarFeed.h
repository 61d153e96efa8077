// The dated list of the hero's season: every match of his club and, when he is called up, of his
// country, what is still to come in cups, and the winter break. Made anew for each request, by the
// rules that the simulation plays by.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Platform/Date.h"
#include "Season/StandingsService.h"

enum class MatchMark;
struct SaveData;
struct WorldContext;

namespace CalendarFeed {

enum class Competition { League, DomesticCup, Continental, National, WinterBreak };

constexpr int LeagueOrder = 5;

struct Entry {
    Competition competition = Competition::League;
    std::string competitionName, roundName;
    std::string cupId;  // of a club's cup match
    int week = 0;       // the match week, 0 when it has none
    Date date{};
    bool midweek = false;
    int midweekOrder = LeagueOrder;  // among the midweek matches of a week, the lowest first
    bool home = false, venueKnown = true;
    std::string opponentId, opponentName;
    bool played = false;
    MatchMark mark{};
    int goalsFor = 0, goalsAgainst = 0;

    StandingsService::Result Result() const;
};

// His country's, from the summer that the season begins with: the finals as far as they are drawn.
std::vector<Entry> OfCountry(const WorldContext& ctx, const SaveData& save, int season);
std::vector<Entry> Build(const WorldContext& ctx, const SaveData& save, int seasonWeeks);
// Without his country: half of the work, for what is asked in every week.
std::vector<Entry> OfClub(const WorldContext& ctx, const SaveData& save, int seasonWeeks);

// What rounds are called, for legends and reports.
std::string StageNameOfRound(int round, int totalRounds, int preliminaryRounds, int lateEntryRound);
std::string PlayoffRound(std::string_view stage, bool twoLegs, int leg, bool neutral);

}  // namespace CalendarFeed
