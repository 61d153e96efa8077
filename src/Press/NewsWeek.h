// One look at the week's news: what its sections share, and the sections themselves. Each adds its
// items; one that has nothing to tell adds none.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "Press/LeagueRuns.h"
#include "Press/NewsItem.h"
#include "Press/Newsroom.h"

namespace CalendarFeed {
struct Entry;
}

struct NewsWeek {
    const Newsroom& room;
    const WorldContext& world;
    const std::string& clubId;            // the hero's
    const CountryDef* country = nullptr;  // his club's
    int today = 0;                        // the Saturday of this week
    NewsList items = {};

    // Without a division there is no league to tell about.
    const LeagueState* division = nullptr;
    std::string opponentId = {};  // of his next match
    std::vector<ClubStanding> table = {};
    std::unique_ptr<LeagueRuns> runs = nullptr;
    // How the table stood before the last round; none when nothing can be compared.
    const DivisionMemory* before = nullptr;

    const CareerState& career = room.data.career;
    const WorldState& state = room.data.world;

    NewsItem& Add(NewsScope scope, int rank, std::string text, std::string where);
    int PlaceOf(std::string_view club) const;  // from 1; 0 for a stranger
    // What a summer has changed at the clubs is told until the new season has begun.
    bool TellsOfSummer() const;

    void OpenLeague();  // the hero's division and how it stands; none when he has no league

    int SeasonWeeks() const;
    const std::vector<CalendarFeed::Entry>& Matches();  // of his club, in all competitions
    bool IsFresh(int matchWeek) const;                  // of this week or the last
    bool HasJustPlayed(const LeagueState& league) const;  // or its last round is no news any more

    std::shared_ptr<const std::vector<CalendarFeed::Entry>> matches = nullptr;  // once asked for
};

namespace NewsSections {

void AddAwards(NewsWeek& week);
void AddTournaments(NewsWeek& week);
void AddOwnClub(NewsWeek& week);
void AddOpponent(NewsWeek& week);
void AddDivision(NewsWeek& week);
void AddCountry(NewsWeek& week);
void AddNations(NewsWeek& week);
void AddFortunes(NewsWeek& week);
void AddFinances(NewsWeek& week);
void AddFar(NewsWeek& week);
void AddOffseasonWorld(NewsWeek& week);
void AddWinterWorld(NewsWeek& week);
void AddWindowWorld(NewsWeek& week);
void AddColumns(NewsWeek& week);

void AddRetirement(NewsWeek& week, int rank, const ScorerState& player);
// Whether anybody here cares for the league: his own country's, and the top ones of great
// countries.
bool NotableFarLeague(const NewsWeek& week, const LeagueState* division);

}  // namespace NewsSections
