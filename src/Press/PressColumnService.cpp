#include "Press/PressColumnService.h"

#include <algorithm>
#include <tuple>

#include "Data/WorldDef.h"
#include "Hero/CareerProgression.h"
#include "Platform/Lists.h"
#include "Press/Newsroom.h"
#include "Press/PressColumnRaces.h"
#include "Season/CalendarService.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "World/ScorerService.h"
#include "World/TransferPress.h"
#include "World/WorldRecordService.h"
#include "World/WorldStatsService.h"

namespace PressColumnService {

using namespace PressColumns;

// ---- What is counted ----

std::vector<StatKind> Topics(std::string_view positionId) {
    using enum StatKind;
    if (Defender(positionId)) return {Tackles, Interceptions, Duels, Blocks};
    if (positionId == "cm" || positionId == "defensive_mid")
        return {Interceptions, Duels, KeyPasses};
    if (positionId == "attacking_mid" || positionId == "lw" || positionId == "rw")
        return {Goals, Assists, KeyPasses};
    return {Goals};
}

bool Defender(std::string_view positionId) {
    return positionId == "cb" || positionId == "lb" || positionId == "rb";
}

// Saved as numbers, and told by tables: an edited one has no words.
static bool HasWords(const PressColumn& column) {
    const bool run = column.kind == static_cast<int>(ColumnKind::ClubRun);
    const int last =
        run ? static_cast<int>(ClubRunKind::Winless) : static_cast<int>(StatKind::CleanSheets);
    return column.stat >= 0 && column.stat <= last && column.scope >= 0 &&
           column.scope <= static_cast<int>(StatScope::National);
}

std::vector<const PressColumn*> Current(const PressColumnState& state, int today) {
    std::vector<const PressColumn*> current;
    for (const PressColumn& column : state.items) {
        if (!HasWords(column)) continue;
        const int days = column.kind == static_cast<int>(ColumnKind::SeasonLeader) ? 14 : 7;
        if (column.day <= today && column.day >= today - days) current.push_back(&column);
    }
    return current;
}

// ---- The week's pass ----

namespace {

constexpr int kSummaryTop = 10;  // the hero's place is told when he is among so many
constexpr int kCupMatches = 3;   // that he must have played to be in a cup's races

// The hero's place beside the leader's figures.
void AddHeroPlace(PressColumn& column, const std::vector<StatRow>& rows, StatKind stat) {
    const int place = HeroPlaceIn(rows, stat);
    if (place < 1 || place > kSummaryTop) return;
    column.place = place;
    column.second = rows[static_cast<size_t>(place) - 1].Get(stat);
}

bool InWindow(const TransferWindowState& window, int day) {
    return window.kind != 0 && window.closeDay > 0 && day >= window.openDay - 14 &&
           day <= window.closeDay + 7;
}

int RecordOf(const WorldState& world, const std::string& leagueId) {
    const WorldRecord* record =
        WorldRecordService::Find(world, WorldRecordService::SeasonKey(leagueId));
    return record ? static_cast<int>(record->value) : 0;
}

class WeekPass {
public:
    WeekPass(const Newsroom& room, int day, int heroOvr, const LeagueState& division)
        : room(room),
          world(room.data.world),
          hero(room.data.player),
          state(world.columns),
          clubId(room.data.career.clubId),
          day(day),
          heroOvr(heroOvr),
          division(division),
          country(room.world.CountryOfClub(clubId)),
          league{StatScope::League, country ? country->id : "", division.leagueId},
          rounds(LeagueService::RoundsPerSeason(division)),
          own(Topics(hero.positionId)),
          topics(own),
          pass(state, day) {
        if (!Contains(topics, StatKind::Goals)) topics.push_back(StatKind::Goals);
    }

    void Run() {
        FollowLeague();
        FollowCups();
        FollowContinent();
        FollowTournaments();
        FollowRuns(division, league, InLeague);
        FollowAbroad();
        pass.KeepStreaks();
        if (!Defender(hero.positionId) && hero.streak > 0)
            pass.HeroRun(hero.streak, clubId, league);
        Publishes() ? Publish() : StaySilent();
    }

private:
    // ---- Races ----

    // Of a forward's races only goals count.
    std::vector<StatRow> RowsOf(StatScope scope, const std::vector<std::string>& clubs,
                                bool onlyGoals) const {
        const auto rows = onlyGoals ? WorldStatsService::Scorers : WorldStatsService::Rows;
        return rows(room.data, room.world, scope, clubs, heroOvr);
    }

    void FollowLeague() {
        leagueRows = RowsOf(StatScope::League, division.clubIds, topics.size() == 1);
        for (const StatKind stat : topics) {
            LeagueRace race;
            if (stat == StatKind::Goals) {
                race.heroTakesPart = Contains(own, StatKind::Goals);
                race.breakawayAllowed = division.round * 3 >= rounds;
                race.record = RecordOf(world, division.leagueId);
                race.round = division.round;
                race.rounds = rounds;
            }
            pass.Race(leagueRows, stat, league, race);
        }
        if (Defender(hero.positionId)) pass.CleanSheets(division, clubId, league);
    }

    int MatchesIn(StatScope scope) { return hero.seasonBook.Of(scope).matches; }

    void FollowHero(std::vector<StatRow>& rows, const std::vector<StatKind>& stats,
                    const Field& field) {
        for (const StatKind stat : stats) {
            WorldStatsService::Sort(rows, stat);
            pass.HeroPlace(rows, stat, field);
        }
    }

    void FollowCups() {
        std::vector<std::string> clubs;
        for (const CupState& cup : world.cups)
            if (!cup.countryId.empty() && Contains(cup.clubIds, clubId))
                for (const std::string& club : cup.clubIds)
                    if (!Contains(clubs, club)) clubs.push_back(club);
        if (clubs.empty() || MatchesIn(StatScope::Cup) < kCupMatches) return;
        auto rows = RowsOf(StatScope::Cup, clubs, topics.size() == 1);
        FollowHero(rows, topics, {StatScope::Cup, league.countryId, ""});
    }

    // His club's cup; else one in which his country plays.
    const CupState* ContinentalCup() const {
        const auto find = [&](const auto& concerns) {
            return FirstOf(std::as_const(world.cups), [&](const CupState& cup) {
                return CupService::KindOf(cup) == CupKind::Continental &&
                       std::any_of(cup.clubIds.begin(), cup.clubIds.end(), concerns);
            });
        };
        if (const CupState* cup = find([&](const std::string& club) { return club == clubId; }))
            return cup;
        return country ? find([&](const std::string& club) {
            return room.world.CountryOfClub(club) == country;
        })
                       : nullptr;
    }

    void FollowContinent() {
        const CupState* cup = ContinentalCup();
        if (!cup) return;
        continental = {StatScope::Continental, league.countryId, cup->cupId};
        LeagueRace race;
        race.priority = InWorld;
        race.heroTakesPart =
            Contains(cup->clubIds, clubId) && MatchesIn(StatScope::Continental) >= kCupMatches;
        continentalRows =
            RowsOf(StatScope::Continental, cup->clubIds, topics.size() == 1 || !race.heroTakesPart);
        pass.Race(continentalRows, StatKind::Goals, continental, race);
        if (!race.heroTakesPart) return;
        std::vector<StatKind> others = own;
        std::erase(others, StatKind::Goals);
        FollowHero(continentalRows, others, continental);
    }

    void FollowTournaments() {
        for (const CupState& cup : std::as_const(world.nationCups)) {
            if (cup.finished || !cup.nationalAwards) continue;
            const TournamentPlayerRecord* record =
                FirstOf(cup.nationalAwards->players,
                        [](const TournamentPlayerRecord& player) { return player.isPlayer; });
            if (!record || record->matches < kCupMatches) continue;
            for (const StatKind stat : topics)
                pass.HeroPlace(WorldStatsService::NationalRace(room.data, cup, stat, heroOvr), stat,
                               {StatScope::National, league.countryId, cup.cupId});
        }
    }

    // ---- Runs, here and abroad ----

    std::vector<ScorerState*> FollowRuns(const LeagueState& where, const Field& field,
                                         Priority priority) {
        constexpr int kFollowed = 5;
        pass.ClubRuns(where, LeagueRuns(where), field, priority);
        auto scorers = ScorerService::TopScorers(world, where, kFollowed);
        pass.PlayerStreaks(where, scorers, field, priority);
        return scorers;
    }

    static StatRow RowOf(const ScorerState& player) {
        StatRow row;
        row.playerId = player.id;
        row.name = player.name;
        row.clubId = player.clubId;
        row.At(StatKind::Goals) = player.goals;
        return row;
    }

    // Of each country that has a press of its own, the first of its divisions.
    void FollowAbroad() {
        const std::vector<std::string_view> withPress = TransferPress::OutletCountries();
        std::vector<std::string_view> seen;
        for (const LeagueState& abroad : std::as_const(world.divisions)) {
            const CountryDef* where =
                abroad.clubIds.empty() ? nullptr : room.world.CountryOfClub(abroad.clubIds[0]);
            if (!where || Contains(seen, std::string_view(where->id))) continue;
            seen.push_back(where->id);
            if (&abroad == &division || !Contains(withPress, std::string_view(where->id))) continue;
            const Field field{StatScope::League, where->id, abroad.leagueId};
            const auto scorers = FollowRuns(abroad, field, InWorld);
            if (scorers.size() > 1) FollowScorers(abroad, *scorers[0], *scorers[1], field);
        }
    }

    void FollowScorers(const LeagueState& abroad, const ScorerState& first,
                       const ScorerState& second, const Field& field) {
        LeagueRace race;
        race.priority = InWorld;
        race.round = abroad.round;
        race.rounds = LeagueService::RoundsPerSeason(abroad);
        if (race.round * 3 < race.rounds) return;
        const StatRow leader = RowOf(first);
        if (pass.Breakaway(leader, RowOf(second), field, InWorld)) return;
        race.record = RecordOf(world, abroad.leagueId);
        if (race.record > 0) pass.RecordPace(leader, field, race);
    }

    // ---- Publishing ----

    bool Publishes() const {
        constexpr int kSilentRounds = 3;
        return state.primed && room.data.career.offseasonWeeksLeft < 1 &&
               division.round >= kSilentRounds &&
               (!InWindow(world.window, day) || world.window.kind == CalendarService::WinterWindow);
    }

    void StaySilent() {
        for (const Candidate& candidate : pass.Sorted())
            if (!candidate.fire.empty()) state.fired.push_back(candidate.fire);
        state.primed = true;
    }

    void Print(PressColumn column) {
        column.day = day;
        const auto kind = static_cast<ColumnKind>(column.kind);
        if (column.hero && (kind == ColumnKind::TopThree || kind == ColumnKind::Lead))
            Mark(state,
                 RaceKey("H", static_cast<StatScope>(column.scope), column.stat, column.leagueId))
                .playerId = 1;
        state.items.push_back(std::move(column));
        state.lastColumnDay = day;
    }

    void Publish() {
        const int limit = InWindow(world.window, day) ? 1 : 3;
        int published = 0;
        bool hasRun = false;
        for (Candidate& candidate : pass.Sorted()) {
            if (!candidate.fire.empty()) state.fired.push_back(candidate.fire);
            const auto kind = static_cast<ColumnKind>(candidate.column.kind);
            const bool run = kind == ColumnKind::ClubRun || kind == ColumnKind::RunEnded ||
                             kind == ColumnKind::PlayerStreak;
            if (published == limit || (run && hasRun)) continue;
            hasRun |= run;
            ++published;
            Print(std::move(candidate.column));
        }
        if (published == 0) SumUpARace();
    }

    // How a race stands, as `fired` knows it.
    static std::string StandingOf(const PressColumn& column) {
        std::string standing =
            RaceKey("Q", static_cast<StatScope>(column.scope), column.stat, column.leagueId) + "|" +
            column.name;
        for (const int figure : {column.value, column.place, column.second})
            standing += "|" + std::to_string(figure);
        return standing;
    }

    // A quiet week: how one of the races stands, another each time and none that hasn't moved.
    void SumUpARace() {
        if (day - state.lastColumnDay < 7 || division.round >= rounds) return;
        struct Choice {
            StatKind stat;
            std::vector<StatRow>* rows;
            const Field* field;
        };
        std::vector<Choice> races = {{own[0], &leagueRows, &league}};
        if (own[0] != StatKind::Goals) races.push_back({StatKind::Goals, &leagueRows, &league});
        if (!continental.leagueId.empty())
            races.push_back({StatKind::Goals, &continentalRows, &continental});
        for (size_t k = 0; k < races.size(); ++k) {
            const size_t index = (k + static_cast<size_t>(state.quietTurn)) % races.size();
            const Choice& race = races[index];
            WorldStatsService::Sort(*race.rows, race.stat);
            if (race.rows->empty() || race.rows->front().Get(race.stat) < 1) continue;
            PressColumn column =
                Column(ColumnKind::QuietWeek, race.stat, race.rows->front(), *race.field);
            AddHeroPlace(column, *race.rows, race.stat);
            std::string standing = StandingOf(column);
            if (Contains(state.fired, standing)) continue;
            state.fired.push_back(std::move(standing));
            state.quietTurn = static_cast<int>(index) + 1;
            return Print(std::move(column));
        }
    }

    const Newsroom& room;
    WorldState& world;
    PlayerState& hero;
    PressColumnState& state;
    const std::string& clubId;
    const int day, heroOvr;
    const LeagueState& division;
    const CountryDef* country;
    const Field league;
    const int rounds;
    const std::vector<StatKind> own;  // of his position
    std::vector<StatKind> topics;     // with goals, which everybody asks about
    Pass pass;
    std::vector<StatRow> leagueRows, continentalRows;
    Field continental;
};

}  // namespace

void WeekEnd(const Newsroom& room, int day, int heroOvr) {
    PressColumnState& state = room.data.world.columns;
    const CareerState& career = room.data.career;
    if (state.week == day) return;
    state.week = day;
    if (state.season != career.season) {
        state.season = career.season;
        state.fired.clear();
        state.marks.clear();
        state.primed = false;
    }
    CareerProgression::SeedBooks(room.data.player);
    std::erase_if(state.items, [day](const PressColumn& column) { return column.day < day - 21; });
    if (const LeagueState* division = room.world.DivisionOfClub(career.clubId))
        WeekPass(room, day, heroOvr, *division).Run();
}

// Of equals the season's report names who has done more of the other, and the hero last.
static const StatRow& LeaderOf(const std::vector<StatRow>& rows, StatKind stat) {
    if (stat != StatKind::Goals && stat != StatKind::Assists) return rows.front();
    const StatKind other = stat == StatKind::Goals ? StatKind::Assists : StatKind::Goals;
    const auto merits = [&](const StatRow& row) {
        return std::tuple(-row.Get(stat), row.isHero, -row.Get(other), std::string_view(row.name));
    };
    return *std::min_element(rows.begin(), rows.end(), [&](const StatRow& a, const StatRow& b) {
        return merits(a) < merits(b);
    });
}

void SeasonEnd(const Newsroom& room, int day, int heroOvr) {
    const std::string& clubId = room.data.career.clubId;
    const LeagueState* division = room.world.DivisionOfClub(clubId);
    if (!division) return;
    const CountryDef* country = room.world.CountryOfClub(clubId);
    std::vector<StatKind> kinds = Topics(room.data.player.positionId);
    if (!Contains(kinds, StatKind::Goals)) kinds.insert(kinds.begin(), StatKind::Goals);
    auto rows = WorldStatsService::Rows(room.data, room.world, StatScope::League, division->clubIds,
                                        heroOvr);
    for (const StatKind stat : kinds) {
        WorldStatsService::Sort(rows, stat);
        if (rows.empty() || rows[0].Get(stat) < 1) continue;
        PressColumn column =
            Column(ColumnKind::SeasonLeader, stat, LeaderOf(rows, stat),
                   {StatScope::League, country ? country->id : "", division->leagueId});
        column.day = day;
        AddHeroPlace(column, rows, stat);
        room.data.world.columns.items.push_back(std::move(column));
    }
}

}  // namespace PressColumnService
