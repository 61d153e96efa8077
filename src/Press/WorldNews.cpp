// News from beyond the hero's league: great defeats abroad, and what a summer or a winter changes.
#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Data/WorldDef.h"
#include "Honours/SeasonReport.h"
#include "Platform/Text.h"
#include "Press/NewsService.h"
#include "Press/NewsWeek.h"
#include "World/ClubFortuneService.h"
#include "World/NewPlayers.h"
#include "World/WorldRecordService.h"

namespace NewsSections {

using enum NewsScope;

bool NotableFarLeague(const NewsWeek& week, const LeagueState* division) {
    constexpr int kGreatCountry = 4;
    if (!division || division->clubIds.empty()) return false;
    const CountryDef* country = week.world.CountryOfClub(division->clubIds[0]);
    if (!country) return false;
    return country == week.country ||
           (country->prestige >= kGreatCountry && SeasonService::Tier(division->leagueId) == 1);
}

// ---- Every week ----

void AddFar(NewsWeek& week) {
    constexpr int kMost = 5, kRout = 4;
    int rank = 0;
    for (const LeagueState& division : week.state.divisions) {
        if (rank == kMost) return;
        if (&division == week.division || !NotableFarLeague(week, &division) ||
            !week.HasJustPlayed(division))
            continue;
        for (const Fixture& match : division.fixtures) {
            const int margin = match.homeGoals - match.awayGoals;
            if (match.round + 1 != division.round || !match.played || std::abs(margin) < kRout)
                continue;
            week.Add(Far, rank++,
                     NewsService::ResultLine(week.world, match,
                                             margin > 0 ? match.homeId : match.awayId),
                     week.world.CountryName(match.homeId))
                .match = NewsService::MatchKey(match);
            break;
        }
    }
}

// ---- Between two seasons ----

namespace {

// A world whose window runs day by day tells of its transfers there.
bool UsesWindow(const NewsWeek& week) {
    return week.state.window.kind != 0;
}

void SetPlayer(NewsItem& item, int id, const std::string& name, const std::string& clubId) {
    item.playerId = id;
    item.playerName = name;
    item.playerClubId = clubId;
}

void AddTransfer(NewsWeek& week, int rank, const TransferRecord& move) {
    NewsItem& item = week.Add(Far, rank,
                              L::F("{0} переходит из клуба {1} в клуб {2} за {3}.", move.name,
                                   week.world.ClubName(move.fromClubId),
                                   week.world.ClubName(move.toClubId), Money::Format(move.fee)),
                              week.world.CountryName(move.toClubId));
    item.tag = L::T("ПЕРЕХОД");
    item.kind = NewsKind::Transfer;
    SetPlayer(item, move.playerId, move.name, move.toClubId);
}

std::string RecordWords(const WorldRecord& record) {
    if (record.key == WorldRecordService::FeeKey)
        return L::F("рекорд мира по сумме перехода — {0}", Money::Format(record.value));
    return L::F(record.key == WorldRecordService::CareerGoalsKey
                    ? "рекорд мира по голам в лигах за карьеру — {0}"
                : record.key == WorldRecordService::BallonKey
                    ? "рекорд мира по Золотым мячам — {0}"
                    : "рекорд лиги по голам за сезон — {0}",
                record.value);
}

void AddRecords(NewsWeek& week, int& rank) {
    for (const WorldRecord& record : week.state.recordsThisSummer) {
        NewsItem& item = week.Add(record.hero ? Near : Far, rank++,
                                  L::F("{0} ({1}) установил {2}.", record.holder,
                                       week.world.ClubName(record.clubId), RecordWords(record)),
                                  week.world.CountryName(record.clubId));
        item.tag = L::T("РЕКОРД");
        item.kind = NewsKind::Record;
        if (!record.hero) SetPlayer(item, record.playerId, record.holder, record.clubId);
    }
}

void AddChampions(NewsWeek& week, int& rank) {
    constexpr size_t kOfAKind = 3;
    if (week.career.history.empty()) return;
    struct Titles {
        int kind;
        const char* where;
    };
    for (const Titles& titles : {Titles{1, "Победители еврокубков"}, Titles{0, "Чемпионы стран"}}) {
        std::vector<std::string> entries;
        for (const WorldTitle& title : week.career.history.back().worldTitles)
            if (title.kind == titles.kind && !title.own && !title.label.empty() &&
                !title.winner.empty() && entries.size() < kOfAKind)
                entries.push_back(SeasonReportBuilder::LabelOf(title, week.world) + " — " +
                                  SeasonReportBuilder::WinnerOf(title, week.world));
        if (!entries.empty())
            week.Add(Far, rank++, Text::Join(entries, " · ") + ".", L::T(titles.where));
    }
}

void AddForeignFortunes(NewsWeek& week, int& rank) {
    int left = 2;
    for (const ClubFortune& fortune : week.state.clubFortunes) {
        const CountryDef* country = week.world.CountryOfClub(fortune.clubId);
        if (left == 0) return;
        if (fortune.season != week.career.season || !country || country == week.country) continue;
        const std::string line =
            ClubFortuneService::Line(fortune.kind, week.world.ClubName(fortune.clubId));
        if (line.empty()) continue;
        week.Add(Far, rank++, line, WorldContext::CountryName(country)).tag =
            L::T(ClubFortuneService::IsRise(fortune.kind) ? "УСИЛЕНИЕ" : "КРИЗИС");
        --left;
    }
}

}  // namespace

void AddRetirement(NewsWeek& week, int rank, const ScorerState& player) {
    const char* text = WorldPlayersService::HasUncountedPast(player.age, week.career.season)
                           ? "{0} ({1}, {2}) завершил карьеру."
                           : "{0} ({1}, {2}) завершил карьеру: {3} за карьеру.";
    NewsItem& item = week.Add(Far, rank,
                              L::F(text, player.name, week.world.ClubName(player.clubId),
                                   player.age, Plural::Goals(player.cGoals)),
                              week.world.CountryName(player.clubId));
    item.tag = L::T("ЗАВЕРШИЛ КАРЬЕРУ");
    SetPlayer(item, player.id, player.name, player.clubId);
}

void AddOffseasonWorld(NewsWeek& week) {
    if (week.career.offseasonWeeksLeft < 1) return;
    int rank = 100;
    if (!UsesWindow(week)) {
        for (const TransferRecord& move : week.state.transfersThisSummer)
            AddTransfer(week, rank++, move);
        for (const RetiredStar& star : week.state.retiredThisSummer)
            AddRetirement(week, rank++, star.player);
    }
    AddRecords(week, rank);
    AddChampions(week, rank);
    AddForeignFortunes(week, rank);
}

void AddWinterWorld(NewsWeek& week) {
    constexpr int kWeeks = 4;
    const int age = week.career.week - week.state.winterWeek;
    if (UsesWindow(week) || week.career.offseasonWeeksLeft > 0 || age < 0 || age >= kWeeks) return;
    int rank = 100;
    for (const TransferRecord& move : week.state.transfersThisWinter)
        AddTransfer(week, rank++, move);
}

}  // namespace NewsSections
