#include "Press/NewsService.h"

#include <algorithm>
#include <unordered_set>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Data/WorldDef.h"
#include "Hero/CalendarFeed.h"
#include "Press/NewsWeek.h"
#include "Press/SocialAccounts.h"
#include "Season/CalendarService.h"
#include "Season/LeagueService.h"
#include "Season/LeagueTimetable.h"
#include "World/ScorerService.h"

NewsItem& NewsWeek::Add(NewsScope scope, int rank, std::string text, std::string where) {
    NewsItem& item = items.emplace_back();
    item.scope = scope;
    item.rank = rank;
    item.text = std::move(text);
    item.where = std::move(where);
    return item;
}

int NewsWeek::PlaceOf(std::string_view club) const {
    for (size_t i = 0; i < table.size(); ++i)
        if (table[i].clubId == club) return static_cast<int>(i) + 1;
    return 0;
}

bool NewsWeek::TellsOfSummer() const {
    constexpr int kWeeks = 6;
    return career.offseasonWeeksLeft > 0 || career.week <= kWeeks;
}

int NewsWeek::SeasonWeeks() const {
    return CalendarService::SeasonWeeks(&state, room.content.balance.seasonWeeks);
}

const std::vector<CalendarFeed::Entry>& NewsWeek::Matches() {
    if (!matches)
        matches = std::make_shared<const std::vector<CalendarFeed::Entry>>(
            CalendarFeed::OfClub(world, room.data, SeasonWeeks()));
    return *matches;
}

bool NewsWeek::IsFresh(int matchWeek) const {
    return matchWeek > 0 &&
           career.week - GameCalendar::CalendarWeekOf(career.season, matchWeek) <= 1;
}

bool NewsWeek::HasJustPlayed(const LeagueState& league) const {
    const int last = career.matchWeek - 1;
    if (league.round < 1 || !IsFresh(last)) return false;
    return LeagueTimetable::Of(world, league, career.season, SeasonWeeks()).HasRound(last);
}

void NewsWeek::OpenLeague() {
    division = world.DivisionOfClub(clubId);
    if (!division) return;
    table = LeagueService::SortedTable(world, *division);
    runs = std::make_unique<LeagueRuns>(*division);
    const DivisionMemory& memory = state.newsMemory;
    if (memory.leagueId == division->leagueId && !memory.order.empty() &&
        NewsService::AnyGames(*division))
        before = &memory;
}

namespace NewsService {

bool AnyGames(const LeagueState& division) {
    return std::any_of(division.standings.begin(), division.standings.end(),
                       [](const ClubStanding& row) { return row.played > 0 || row.points > 0; });
}

namespace {

// Some sections sign their items themselves.
using Section = void (*)(NewsWeek&);
void Print(NewsWeek& week, std::initializer_list<Section> sections, const std::string& author) {
    const size_t from = week.items.size();
    for (const Section section : sections)
        section(week);
    SocialAccounts::Stamp(week.items, from, author);
}

void PrintLeague(NewsWeek& week) {
    using namespace NewsSections;
    const std::string own = SocialAccounts::OwnOutlet(week.room);
    const std::string& opponent = week.opponentId;
    Print(week, {AddOwnClub}, SocialAccounts::Club(week.clubId));
    Print(week, {AddOpponent}, opponent.empty() ? own : SocialAccounts::Club(opponent));
    Print(week, {AddDivision, AddCountry, AddNations, AddFortunes, AddFinances}, own);
    Print(week, {AddFar, AddOffseasonWorld, AddWinterWorld, AddWindowWorld, AddColumns},
          std::string(SocialAccounts::World));
}

// The closest first, nothing twice, and no more than anybody reads. A match is told by one.
void Edit(NewsList& items) {
    constexpr size_t kMaxItems = 24;
    std::stable_sort(items.begin(), items.end(), [](const NewsItem& a, const NewsItem& b) {
        return a.scope != b.scope ? a.scope < b.scope : a.rank < b.rank;
    });
    std::unordered_set<std::string> said;
    std::erase_if(items, [&](const NewsItem& item) {
        return !said.insert(item.text).second ||
               (!item.match.empty() && !said.insert(item.match).second);
    });
    if (items.size() > kMaxItems) items.resize(kMaxItems);
}

}  // namespace

NewsList Build(const Newsroom& room, const std::string& opponentId) {
    const CareerState& career = room.data.career;
    NewsWeek week{room, room.world, career.clubId};
    week.country = room.world.CountryOfClub(career.clubId);
    week.today = GameCalendar::TodayOf(&career);
    week.opponentId = opponentId;
    week.OpenLeague();
    Print(week, {NewsSections::AddAwards}, SocialAccounts::OwnOutlet(room));
    NewsSections::AddTournaments(week);
    if (week.division) {
        PrintLeague(week);
        Edit(week.items);
    }
    SocialAccounts::AssignAuthors(week.items, room.data);
    return std::move(week.items);
}

void Capture(SaveData& data, const WorldContext& world) {
    DivisionMemory& memory = data.world.newsMemory;
    const int week = data.career.week;
    const LeagueState* division = world.DivisionOfClub(data.career.clubId);
    if (memory.capturedWeek == week && division && memory.leagueId == division->leagueId) return;
    memory = {};
    memory.capturedWeek = week;
    if (!division) return;
    memory.leagueId = division->leagueId;
    if (AnyGames(*division))
        for (const ClubStanding& row : LeagueService::SortedTable(world, *division))
            memory.order.push_back(row.clubId);
    const auto scorers = ScorerService::TopScorers(data.world, *division, 1);
    if (scorers.empty() || scorers[0]->goals < 1) return;
    memory.topScorer = scorers[0]->name;
    memory.topScorerGoals = scorers[0]->goals;
}

std::string ResultLine(const WorldContext& world, const Fixture& fixture,
                       const std::string& subjectId) {
    const Fixture::Side side = fixture.Of(subjectId);
    return L::F(side.scored > side.conceded ? "Клуб {0} обыграл клуб {1} {2}:{3}."
                : side.scored < side.conceded ? "Клуб {0} проиграл клубу {1} {2}:{3}."
                                              : "Клуб {0} сыграл вничью с клубом {1} {2}:{3}.",
                world.ClubName(subjectId), world.ClubName(side.opponentId), side.scored,
                side.conceded);
}

std::string MatchKey(const Fixture& fixture) {
    const std::string home = fixture.homeId + " " + std::to_string(fixture.homeGoals),
                      away = fixture.awayId + " " + std::to_string(fixture.awayGoals);
    return std::min(home, away) + " - " + std::max(home, away);
}

}  // namespace NewsService
