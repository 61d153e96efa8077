// The columns of the papers, as they are read.
#include "Core/L.h"
#include "Core/Plural.h"
#include "Hero/CareerProgression.h"
#include "Hero/StreakService.h"
#include "Press/NewsService.h"
#include "Press/NewsWeek.h"
#include "Press/PressColumnService.h"
#include "Press/SocialAccounts.h"
#include "World/TransferPress.h"

namespace NewsSections {

namespace {

std::string StatRace(StatKind kind) {
    constexpr const char* kRaces[] = {"по голам",
                                      "по голевым передачам",
                                      "по ключевым передачам",
                                      "по отборам",
                                      "по перехватам",
                                      "по выигранным единоборствам",
                                      "по блокам",
                                      "по матчам без пропущенных голов"};
    return L::T(kRaces[static_cast<size_t>(kind)]);
}

std::string StatCount(StatKind kind, int count) {
    constexpr std::string (*kCounts[])(int64_t) = {
        Plural::Goals,         Plural::Passes, Plural::KeyPasses, Plural::Tackles,
        Plural::Interceptions, Plural::Duels,  Plural::Blocks,    Plural::CleanSheets};
    return kCounts[static_cast<size_t>(kind)](count);
}

std::string Tournament(int scope, bool inEurope) {
    constexpr MatchCompetition kCompetitions[] = {
        MatchCompetition::League, MatchCompetition::DomesticCup, MatchCompetition::Continental,
        MatchCompetition::National};
    return CareerProgression::CompetitionName(kCompetitions[scope], inEurope);
}

// The figures of a column in words.
struct Words {
    std::string subject, club, race, competition, value, second, matches, hero;
    bool judgedByCleanSheets = false;  // the hero
};

std::string RunText(const PressColumn& column, const Words& words) {
    constexpr const char* kRuns[] = {"{0} выигрывает в чемпионате {1} подряд.",
                                     "{0} не проигрывает в чемпионате уже {1}.",
                                     "{0} без побед в чемпионате уже {1}."};
    return L::F(kRuns[column.stat], words.club, words.matches);
}

// The leader, and where the hero stands when it isn't him.
std::string LeaderText(const PressColumn& column, const Words& words, bool season) {
    std::string text =
        season ? L::F("Итоги сезона {0}: лучший {1} — {2} ({3}), {4}.", words.competition,
                      words.race, words.subject, words.club, words.value)
               : L::F("Гонка {0} {1}: впереди {2} ({3}) — {4}.", words.race, words.competition,
                      words.subject, words.club, words.value);
    if (column.hero || column.place < 1) return text;
    return text + " " + L::F("{0} — {1}-й: {2}.", words.hero, column.place, words.second);
}

std::string ColumnText(const PressColumn& column, const Words& words) {
    const auto& [subject, club, race, competition, value, second, matches, hero, defends] = words;
    switch (static_cast<ColumnKind>(column.kind)) {
        case ColumnKind::TopThree:
            return L::F("{0} — в тройке лучших {1} {2}: {3}.", subject, race, competition, value);
        case ColumnKind::Lead:
            if (column.otherName.empty())
                return L::F("{0} возглавил гонку {1} {2}: {3}.", subject, race, competition, value);
            return L::F("{0} возглавил гонку {1} {2}: {3}, следом {4} — {5}.", subject, race,
                        competition, value, column.otherName, column.second);
        case ColumnKind::DroppedOut:
            if (column.place < 1)
                return L::F("{0} выпал из тройки лучших {1} {2}.", subject, race, competition);
            return L::F("{0} выпал из тройки лучших {1} {2}: теперь {3}-й.", subject, race,
                        competition, column.place);
        case ColumnKind::Overtaken:
            return L::F("{0} ({1}) теперь лидирует {3} {4}: {5}, а {2} позади.", subject, club,
                        column.otherName, race, competition, value);
        case ColumnKind::Milestone:
            if (column.hero) return L::F("{0}: уже {1} {2}.", subject, second, competition);
            return L::F("{0} ({1}): уже {2} {3}, лучший в гонке {4}.", subject, club, second,
                        competition, race);
        case ColumnKind::CleanSheets:
            return L::F("{0}: в чемпионате {1} подряд без пропущенных голов, за сезон — {2}.", club,
                        matches, Plural::CleanSheets(column.second));
        case ColumnKind::Breakaway:
            return L::F(
                "{0} ({1}) оторвался в гонке бомбардиров: {2}, у ближайшего "
                "преследователя — {3}.",
                subject, club, value, column.second);
        case ColumnKind::RecordPace:
            return L::F("{0} ({1}) идёт на рекорд лиги: уже {2}, рекорд — {3}.", subject, club,
                        value, column.second);
        case ColumnKind::QuietWeek:
            return LeaderText(column, words, false);
        case ColumnKind::SeasonLeader:
            return LeaderText(column, words, true);
        case ColumnKind::ClubRun:
            return RunText(column, words);
        case ColumnKind::RunEnded:
            return L::F("{0} проигрывает в чемпионате впервые после серии в {1} без поражений.",
                        club, matches);
        case ColumnKind::PlayerStreak:
            return L::F("{0} ({1}) забивает в чемпионате {2} подряд.", subject, club, matches);
        case ColumnKind::HeroRun:
            return L::F(defends ? "{0} — {1} подряд без пропущенных голов."
                                : "{0} — {1} подряд с голом или голевой передачей.",
                        subject, matches);
    }
    return {};
}

NewsScope ScopeOf(const NewsWeek& week, const PressColumn& column) {
    const auto scope = static_cast<StatScope>(column.scope);
    if (column.hero) return NewsScope::Near;
    if (scope == StatScope::Continental) return NewsScope::Far;
    if (column.clubId == week.clubId) return NewsScope::Near;
    const bool abroad = scope == StatScope::League && column.leagueId != week.division->leagueId;
    return abroad ? NewsScope::Far : NewsScope::Division;
}

}  // namespace

void AddColumns(NewsWeek& week) {
    const std::string hero = week.room.data.player.FullName();
    const bool defends = StreakService::ByCleanSheet(
        week.room.content.FindPosition(week.room.data.player.positionId));
    const bool inEurope = week.room.world.InEurope(week.clubId);
    int rank = 60;
    for (const PressColumn* column : PressColumnService::Current(week.state.columns, week.today)) {
        const auto stat = static_cast<StatKind>(column->stat);
        const Words words{column->hero ? hero : column->name,
                          week.world.ClubName(column->clubId),
                          StatRace(stat),
                          Tournament(column->scope, inEurope),
                          StatCount(stat, column->value),
                          StatCount(stat, column->second),
                          Plural::Matches(column->value),
                          hero,
                          defends};
        std::string text = ColumnText(*column, words);
        if (text.empty()) continue;
        NewsItem& item = week.Add(ScopeOf(week, *column), rank++, std::move(text),
                                  std::string(TransferPress::OutletOf(column->countryId)) + " · " +
                                      NewsService::WeekdayDate(column->day));
        item.tag = L::T("КОЛОНКА");
        item.kind = NewsKind::Column;
        item.author = SocialAccounts::Outlet(column->countryId);
        if (column->hero) {
            item.statScope = static_cast<StatScope>(column->scope);
        } else if (column->playerId > 0) {
            item.playerId = column->playerId;
            item.playerName = column->name;
            item.playerClubId = column->clubId;
        }
    }
}

}  // namespace NewsSections
