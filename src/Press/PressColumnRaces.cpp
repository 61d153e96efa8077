#include "Press/PressColumnRaces.h"

#include <algorithm>

#include "Platform/Lists.h"
#include "Records/League.h"
#include "Records/Players.h"
#include "Season/StandingsService.h"
#include "World/WorldStatsService.h"

namespace PressColumns {

// ---- Keys ----

namespace {

constexpr int kCooldownDays = 28;
constexpr int kTopThree = 3, kDropPlace = 6;
constexpr int kBreakaway = 4;
constexpr int kLongUnbeaten = 10;

template <class... Parts>
std::string Key(const Parts&... parts) {
    std::string key;
    const auto add = [&key](const auto& part) {
        if (!key.empty()) key += '|';
        if constexpr (std::is_convertible_v<decltype(part), std::string_view>)
            key += part;
        else
            key += std::to_string(static_cast<int>(part));
    };
    (add(parts), ...);
    return key;
}

std::string PlayerKey(const StatRow& row) {
    if (row.isHero) return "hero";
    return row.playerId != 0 ? "#" + std::to_string(row.playerId) : "n:" + row.name;
}

const StatRow* HeroIn(const std::vector<StatRow>& rows) {
    return FirstOf(rows, [](const StatRow& row) { return row.isHero; });
}

}  // namespace

std::string RaceKey(std::string_view family, StatScope scope, int stat, std::string_view leagueId) {
    return Key(family, scope, stat, leagueId);
}

PressMark& Mark(PressColumnState& state, const std::string& key) {
    PressMark* known = FirstOf(state.marks, [&](const PressMark& mark) { return mark.key == key; });
    if (known) return *known;
    PressMark& mark = state.marks.emplace_back();
    mark.key = key;
    return mark;
}

int Reached(const std::vector<int>& thresholds, int value) {
    int reached = 0;
    for (const int threshold : thresholds)
        if (value >= threshold) reached = threshold;
    return reached;
}

int HeroPlaceIn(const std::vector<StatRow>& rows, StatKind stat) {
    const StatRow* hero = HeroIn(rows);
    return hero && hero->Get(stat) > 0 ? static_cast<int>(hero - rows.data()) + 1 : 0;
}

static PressColumn ClubColumn(ColumnKind kind, int value, const std::string& clubId,
                              const Field& field) {
    PressColumn column;
    column.kind = static_cast<int>(kind);
    column.value = value;
    column.clubId = clubId;
    column.countryId = field.countryId;
    column.leagueId = field.leagueId;
    return column;
}

PressColumn Column(ColumnKind kind, StatKind stat, const StatRow& row, const Field& field) {
    PressColumn column = ClubColumn(kind, row.Get(stat), row.clubId, field);
    column.stat = static_cast<int>(stat);
    column.scope = static_cast<int>(field.scope);
    column.hero = row.isHero;
    column.playerId = row.isHero ? 0 : row.playerId;
    column.name = row.name;
    return column;
}

// ---- Candidates ----

bool Pass::Add(int priority, int order, PressColumn column, std::string fire,
               const StatRow* other) {
    if (!fire.empty() && Contains(state.fired, fire)) return false;
    if (other) {
        column.otherName = other->name;
        column.second = other->Get(static_cast<StatKind>(column.stat));
    }
    candidates.push_back({priority, order, std::move(column), std::move(fire)});
    return true;
}

std::vector<Candidate> Pass::Sorted() {
    std::stable_sort(
        candidates.begin(), candidates.end(), [](const Candidate& a, const Candidate& b) {
            return a.priority != b.priority ? a.priority < b.priority : a.order < b.order;
        });
    return std::move(candidates);
}

// ---- Races ----

void Pass::Race(std::vector<StatRow>& rows, StatKind stat, const Field& field,
                const LeagueRace& race) {
    WorldStatsService::Sort(rows, stat);
    if (rows.empty()) return;
    if (race.heroTakesPart) HeroPlace(rows, stat, field);
    const StatRow& leader = rows[0];
    if (leader.Get(stat) < 1) return;
    const Priority priority = leader.isHero ? AboutHero : race.priority;
    const int order = static_cast<int>(stat);
    const std::string key = PlayerKey(leader);
    const std::string leaderKey = RaceKey("L", field.scope, order, field.leagueId);
    const std::string before = Mark(state, leaderKey).name;
    PressMark& change = Mark(state, RaceKey("LC", field.scope, order, field.leagueId));
    const bool isNew = !before.empty() && before != key;
    if (isNew && !leader.isHero && day - change.value >= kCooldownDays) {
        const StatRow* previous =
            FirstOf(rows, [&](const StatRow& row) { return PlayerKey(row) == before; });
        if (previous && previous->Get(stat) < leader.Get(stat)) {
            change.value = day;
            Add(priority, order + 10, Column(ColumnKind::Overtaken, stat, leader, field), {},
                previous);
        }
    }
    PressMark& mark = Mark(state, leaderKey);
    mark.name = key;
    mark.value = leader.Get(stat);
    if (!leader.isHero) Milestone(priority, order + 20, leader, stat, field, key, 0);
    if (race.breakawayAllowed && rows.size() > 1) Breakaway(leader, rows[1], field, priority);
    if (race.record > 0) RecordPace(leader, field, race);
}

bool Pass::Breakaway(const StatRow& leader, const StatRow& second, const Field& field,
                     Priority priority) {
    constexpr StatKind goals = StatKind::Goals;
    if (leader.Get(goals) - second.Get(goals) < kBreakaway) return false;
    return Add(priority, 30, Column(ColumnKind::Breakaway, goals, leader, field),
               Key(ColumnKind::Breakaway, field.leagueId, PlayerKey(leader)), &second);
}

void Pass::RecordPace(const StatRow& leader, const Field& field, const LeagueRace& race) {
    constexpr StatKind goals = StatKind::Goals;
    if (race.round < 1 || race.round * 2 < race.rounds ||
        race.record >= race.rounds * leader.Get(goals) / race.round)
        return;
    PressColumn column = Column(ColumnKind::RecordPace, goals, leader, field);
    column.second = race.record;
    Add(leader.isHero ? AboutHero : race.priority, 31, std::move(column),
        Key(ColumnKind::RecordPace, field.leagueId, PlayerKey(leader)));
}

void Pass::HeroPlace(const std::vector<StatRow>& rows, StatKind stat, const Field& field) {
    const StatRow* hero = HeroIn(rows);
    if (!hero) return;
    const int order = static_cast<int>(stat), place = HeroPlaceIn(rows, stat);
    const std::string leadKey = RaceKey("HC", field.scope, order, field.leagueId);
    const bool mayLead = day - Mark(state, leadKey).value >= kCooldownDays;
    const std::string key = RaceKey("H", field.scope, order, field.leagueId);
    const PressMark before = Mark(state, key);
    const bool reported = before.playerId != 0;  // among the best three
    const auto tell = [&](ColumnKind kind, int in, const StatRow* other) {
        PressColumn column = Column(kind, stat, *hero, field);
        column.place = place;
        Add(AboutHero, in, std::move(column), {}, other);
    };
    bool drops = false;
    if (place == 1 && before.place != 1 && mayLead) {
        tell(ColumnKind::Lead, order, rows.size() > 1 ? &rows[1] : nullptr);
        Mark(state, leadKey).value = day;
    } else if (place >= 1 && place <= kTopThree && !reported) {
        if (before.place == 0 || before.place > kTopThree)
            tell(ColumnKind::TopThree, order + 1, &rows[0]);
    } else if (field.scope == StatScope::League && reported &&
               (place == 0 || place >= kDropPlace)) {
        tell(ColumnKind::DroppedOut, order + 2, &rows[0]);
        drops = true;
    }
    PressMark& mark = Mark(state, key);
    mark.place = place;
    mark.value = hero->Get(stat);
    if (drops) mark.playerId = 0;
    Milestone(AboutHero, order + 5, *hero, stat, field, "hero" + field.leagueId, place);
}

// The milestones of a season.
static std::vector<int> Thresholds(StatKind kind) {
    switch (kind) {
        case StatKind::Goals:
            return {10, 20, 30, 40};
        case StatKind::Assists:
            return {10, 15, 20};
        case StatKind::KeyPasses:
        case StatKind::Blocks:
            return {25, 50, 75};
        case StatKind::Tackles:
        case StatKind::Interceptions:
            return {25, 50, 75, 100};
        case StatKind::Duels:
            return {50, 100, 150};
        case StatKind::CleanSheets:
            break;
    }
    return {3, 5, 7};
}

void Pass::Milestone(int priority, int order, const StatRow& row, StatKind stat, const Field& field,
                     const std::string& who, int place) {
    const std::vector<int> thresholds = Thresholds(stat);
    const int reached = Reached(thresholds, row.Get(stat));
    if (reached == 0) return;
    const auto keyOf = [&](int threshold) {
        return Key(ColumnKind::Milestone, field.scope, stat, threshold, who);
    };
    for (const int passed : thresholds)  // at the same time: those aren't told later
        if (const std::string key = keyOf(passed); passed < reached && !Contains(state.fired, key))
            state.fired.push_back(key);
    PressColumn column = Column(ColumnKind::Milestone, stat, row, field);
    column.second = reached;
    column.place = place;
    Add(priority, order, std::move(column), keyOf(reached));
}

// ---- Runs ----

void Pass::CleanSheets(const LeagueState& division, const std::string& clubId, const Field& field) {
    const int run = WorldStatsService::CleanSheetStreak(division, clubId);
    PressMark& mark = Mark(state, Key("C", clubId));
    const int before = std::exchange(mark.value, run);
    const int reached = Reached(Thresholds(StatKind::CleanSheets), run);
    if (reached <= before) return;
    PressColumn column = ClubColumn(ColumnKind::CleanSheets, run, clubId, field);
    column.stat = static_cast<int>(StatKind::CleanSheets);
    column.second = WorldStatsService::CleanSheets(division, clubId);
    column.hero = true;
    Add(AboutHero, 3, std::move(column));
}

// The run that the last match has ended; another match may have made it longer in the same week.
static int UnbeatenBefore(const LeagueState& division, const std::string& clubId) {
    constexpr int kAll = 1000;
    const auto form = StandingsService::Form(&division, clubId, kAll);
    const auto before = std::find(form.rbegin() + 1, form.rend(), StandingsService::Result::Loss);
    return static_cast<int>(before - form.rbegin()) - 1;
}

void Pass::ClubRuns(const LeagueState& division, const LeagueRuns& runs, const Field& field,
                    Priority priority) {
    static const std::vector<int> kNear[] = {{5, 7, 10}, {10, 15, 20}, {8, 12}};
    static const std::vector<int> kFar[] = {{7, 10}, {15, 20}, {}};
    for (const std::string& clubId : division.clubIds) {
        const auto& run = runs.Of(clubId);
        PressColumn column = ClubColumn(ColumnKind::ClubRun, 0, clubId, field);
        const int lengths[] = {run.wins, run.unbeaten, run.winless};
        for (int kind = 0; kind < 3; ++kind) {
            const int reached = Reached((priority == InWorld ? kFar : kNear)[kind], lengths[kind]);
            if (reached == 0) continue;
            column.stat = kind;
            column.value = lengths[kind];
            Add(priority, 40 + kind, column, Key(ColumnKind::ClubRun, clubId, kind, reached));
        }
        if (priority == InWorld) continue;
        const std::string key = Key("U", clubId);
        if (run.unbeaten >= kLongUnbeaten) {
            Mark(state, key).value = run.unbeaten;
            continue;
        }
        const size_t ended =
            std::erase_if(state.marks, [&](const PressMark& mark) { return mark.key == key; });
        if (ended == 0 || run.unbeaten > 0) continue;
        column.kind = static_cast<int>(ColumnKind::RunEnded);
        column.stat = 0;
        column.value = UnbeatenBefore(division, clubId);
        Add(priority, 43, std::move(column));
    }
}

// With as many new goals as matches he counts as having scored in each of them.
static int StreakNow(const int* before, int goals, int played) {
    if (!before || before[2] > played || before[1] > goals) return 0;
    const int matches = played - before[2], scored = goals - before[1];
    if (matches == 0) return before[3];
    return scored >= matches ? before[3] + matches : scored > 0 ? 1 : 0;
}

void Pass::PlayerStreaks(const LeagueState& division, const std::vector<ScorerState*>& scorers,
                         const Field& field, Priority priority) {
    static const std::vector<int> kNear = {4, 6, 8}, kFar = {6, 8};
    for (const ScorerState* player : scorers) {
        const ClubStanding* row = FirstOf(division.standings, [&](const ClubStanding& standing) {
            return standing.clubId == player->clubId;
        });
        if (player->id < 1 || !row) continue;
        const int* before = nullptr;
        for (size_t i = 0; i + 3 < state.streaks.size() && !before; i += 4)
            if (state.streaks[i] == player->id) before = &state.streaks[i];
        const int streak = StreakNow(before, player->goals, row->played);
        newStreaks.insert(newStreaks.end(), {player->id, player->goals, row->played, streak});
        const int reached = Reached(priority == InWorld ? kFar : kNear, streak);
        if (reached == 0) continue;
        PressColumn column = ClubColumn(ColumnKind::PlayerStreak, streak, player->clubId, field);
        column.playerId = player->id;
        column.name = player->name;
        Add(priority, 45, std::move(column), Key(ColumnKind::PlayerStreak, player->id, reached));
    }
}

void Pass::HeroRun(int run, const std::string& clubId, const Field& field) {
    const int reached = Reached({4, 6, 8}, run);
    if (reached == 0) return;
    PressColumn column = ClubColumn(ColumnKind::HeroRun, run, clubId, field);
    column.hero = true;
    Add(AboutHero, 44, std::move(column), Key(ColumnKind::HeroRun, reached));
}

}  // namespace PressColumns
