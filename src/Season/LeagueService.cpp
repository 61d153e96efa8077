#include "Season/LeagueService.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <tuple>

#include "Context/LeagueIds.h"
#include "Context/WorldContext.h"
#include "Data/BalanceConfig.h"
#include "Data/WorldDef.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Records/League.h"

namespace LeagueService {

// ---- Fixtures ----

int RoundsPerSeason(int clubs, int circles) {
    return std::max(1, circles) * (clubs % 2 == 0 ? clubs - 1 : clubs);
}
int RoundsPerSeason(const LeagueState& league) {
    return RoundsPerSeason(static_cast<int>(league.clubIds.size()), league.circles);
}

bool FirstIsHome(int clubs, int round, int pair) {
    const bool odd = clubs % 2 != 0;
    if (pair > 0) return (pair + (odd ? round : 0)) % 2 == 0;
    return round % 2 == 0 || odd;
}

// The round robin: one club stays, the others turn around it.
void AddPairings(LeagueState& league, std::vector<std::string> clubs, int rounds, int circles,
                 HomeRule firstIsHome) {
    const int count = static_cast<int>(clubs.size());
    for (int round = 0; round < std::min(rounds, count - 1); ++round) {
        for (int pair = 0; pair < count / 2; ++pair) {
            const std::string& first = clubs[static_cast<size_t>(pair)];
            const std::string& second = clubs[static_cast<size_t>(count - 1 - pair)];
            if (first.empty() || second.empty()) continue;  // a free weekend
            for (int circle = 0; circle < circles; ++circle) {
                const bool firstHosts = firstIsHome(count, round, pair) == (circle % 2 == 0);
                Fixture& fixture = league.fixtures.emplace_back();
                fixture.round = round + circle * (count - 1);
                fixture.homeId = firstHosts ? first : second;
                fixture.awayId = firstHosts ? second : first;
            }
        }
        std::rotate(clubs.begin() + 1, clubs.end() - 1, clubs.end());
    }
}

void PairEverybody(LeagueState& league, std::vector<std::string> clubs, HomeRule firstIsHome) {
    if (clubs.size() % 2 != 0) clubs.emplace_back();
    const int rounds = static_cast<int>(clubs.size()) - 1;
    AddPairings(league, std::move(clubs), rounds, league.circles, firstIsHome);
}

LeagueState CreateLeague(const std::string& leagueId, const std::vector<std::string>& clubIds,
                         int circles) {
    LeagueState league;
    league.leagueId = leagueId;
    league.circles = std::max(1, circles);
    league.clubIds = clubIds;
    for (const std::string& club : clubIds)
        FindStanding(league, club);
    return league;
}

LeagueState CreateSeason(const std::string& leagueId, const std::vector<std::string>& clubIds,
                         int circles, HomeRule firstIsHome) {
    LeagueState league = CreateLeague(leagueId, clubIds, circles);
    PairEverybody(league, clubIds, firstIsHome);
    return league;
}

void DrawFixtures(LeagueState& league, Random& random) {
    std::vector<std::string> clubs = league.clubIds;
    random.Shuffle(clubs);
    league.fixtures.clear();
    PairEverybody(league, std::move(clubs));
}

Fixture* PlayerFixture(LeagueState& league, std::string_view clubId) {
    for (Fixture& fixture : league.fixtures)
        if (fixture.round == league.round && !fixture.played && fixture.Involves(clubId))
            return &fixture;
    return nullptr;
}

const Fixture* NextClubFixture(const LeagueState& league, std::string_view clubId) {
    const Fixture* next = nullptr;
    for (const Fixture& fixture : league.fixtures)
        if (!fixture.played && fixture.round >= league.round && fixture.Involves(clubId) &&
            (!next || fixture.round < next->round))
            next = &fixture;
    return next;
}

// ---- Results ----

ClubStanding& FindStanding(LeagueState& league, const std::string& clubId) {
    for (ClubStanding& row : league.standings)
        if (row.clubId == clubId) return row;
    ClubStanding row;
    row.clubId = clubId;
    league.standings.push_back(row);
    return league.standings.back();
}

static void AddMatch(ClubStanding& row, int goalsFor, int goalsAgainst) {
    ++row.played;
    row.goalsFor += goalsFor;
    row.goalsAgainst += goalsAgainst;
    if (goalsFor > goalsAgainst) {
        ++row.won;
        row.points += 3;
    } else if (goalsFor < goalsAgainst) {
        ++row.lost;
    } else {
        ++row.drawn;
        ++row.points;
    }
}

std::vector<const Fixture*> PlayedBy(const LeagueState& league, std::string_view clubId) {
    std::vector<const Fixture*> played;
    for (const Fixture& fixture : league.fixtures)
        if (fixture.played && fixture.Involves(clubId)) played.push_back(&fixture);
    std::stable_sort(played.begin(), played.end(),
                     [](const Fixture* a, const Fixture* b) { return a->round < b->round; });
    return played;
}

void ApplyResult(LeagueState& league, Fixture& fixture, int homeGoals, int awayGoals) {
    if (fixture.played) return;
    fixture.played = true;
    fixture.homeGoals = homeGoals;
    fixture.awayGoals = awayGoals;
    AddMatch(FindStanding(league, fixture.homeId), homeGoals, awayGoals);
    AddMatch(FindStanding(league, fixture.awayId), awayGoals, homeGoals);
}

void SimulateRound(LeagueState& league, const WorldContext& ctx, Random& random,
                   const BalanceConfig& config, const ClubGoals& tell) {
    for (Fixture& fixture : league.fixtures) {
        if (fixture.round != league.round || fixture.played) continue;
        const float home = ctx.Strength(fixture.homeId) + config.homeStrengthBonus;
        const float away = ctx.Strength(fixture.awayId);
        const Goals goals = SampleMatch(home, away, config, random);
        ApplyResult(league, fixture, goals.home, goals.away);
        if (!tell) continue;
        tell(fixture.homeId, goals.home);
        tell(fixture.awayId, goals.away);
    }
}

int SampleScore(float attack, float defence, const BalanceConfig& config, Random& random,
                float share) {
    const float gap = (attack - defence) / std::max(1.0f, config.leagueStrengthScale);
    const float expected = std::clamp(config.leagueGoalBase * std::exp(gap), config.leagueGoalFloor,
                                      config.leagueGoalCeiling) *
                           std::clamp(share, 0.0f, 1.0f);
    const double limit = std::exp(-static_cast<double>(expected));
    int goals = -1;
    double product = 1;
    do {
        ++goals;
        const double chance = random.NextDouble();
        if (goals > 6) return 7;
        product *= chance;
    } while (product > limit);
    return goals;
}

Goals SampleMatch(float home, float away, const BalanceConfig& config, Random& random,
                  float share) {
    Goals goals;
    goals.home = SampleScore(home, away, config, random, share);
    goals.away = SampleScore(away, home, config, random, share);
    return goals;
}

bool SeasonOver(const LeagueState& league) {
    return league.round >= RoundsPerSeason(league);
}

bool Started(const LeagueState* league) {
    return league && std::any_of(league->standings.begin(), league->standings.end(),
                                 [](const ClubStanding& row) { return row.played > 0; });
}

// ---- Tables ----

// The confederation in the id of a national qualifying group, "…_q…_<confederation>_g<group>".
static bool QualifyingRule(std::string_view id, TieRule& rule) {
    const size_t qualifying = id.find("_q"), group = id.rfind("_g");
    if (qualifying == id.npos || qualifying == 0 || group == id.npos || group <= qualifying)
        return false;
    const size_t start = id.rfind('_', group - 1) + 1;
    int confederation = 0;
    const auto [end, error] = std::from_chars(id.data() + start, id.data() + group, confederation);
    if (error != std::errc() || end != id.data() + group) return false;
    const bool headToHead = confederation == 0 || confederation == 3 || confederation == 4;
    rule = headToHead ? TieRule::HeadToHead : TieRule::GoalDifference;
    return true;
}

TieRule RuleOf(const WorldContext& ctx, std::string_view id) {
    if (const CountryDef* country = ctx.def->CountryOfLeague(SeasonService::BaseLeagueId(id)))
        return country->tieRule;
    if (id.starts_with("nl_uefa")) return TieRule::HeadToHead;
    if (!id.starts_with("nt_")) return TieRule::GoalDifference;
    TieRule rule;
    if (QualifyingRule(id, rule)) return rule;
    for (std::string_view finals : {"nt_euro", "nt_world", "nt_asian", "nt_afcon"})
        if (id.starts_with(finals)) return TieRule::HeadToHead;
    return TieRule::GoalDifference;
}

bool UsesHeadToHead(const WorldContext& ctx, std::string_view leagueId) {
    return RuleOf(ctx, leagueId) == TieRule::HeadToHead;
}

// What a row is compared by, the highest first.
static std::tuple<int, int, int, int> Merits(const ClubStanding& row, TieRule rule) {
    const int difference = row.GoalDifference();
    switch (rule) {
        case TieRule::Wins:
            return {row.points, row.won, difference, row.goalsFor};
        case TieRule::GoalsScored:
            return {row.points, row.goalsFor, difference, row.won};
        case TieRule::GoalDifferenceThenWins:
            return {row.points, difference, row.won, row.goalsFor};
        default:
            return {row.points, difference, row.goalsFor, 0};
    }
}

Table Sort(Table rows, TieRule rule) {
    std::stable_sort(rows.begin(), rows.end(), [&](const ClubStanding& a, const ClubStanding& b) {
        return Merits(a, rule) > Merits(b, rule);
    });
    return rows;
}

// Orders clubs that are level on points by the matches between them, once all of these are played.
static void ReorderTied(Table& table, size_t start, size_t count, const LeagueState& league) {
    struct Mutual {
        std::string clubId;
        int points = 0, goalDifference = 0;
        auto Merits() const { return std::pair(points, goalDifference); }
    };
    const auto first = table.begin() + static_cast<std::ptrdiff_t>(start);
    const auto last = first + static_cast<std::ptrdiff_t>(count);
    std::vector<Mutual> tied;  // mostly two or three: no map finds them sooner
    for (auto row = first; row != last; ++row)
        tied.push_back({row->clubId});
    const auto find = [&](const std::string& clubId) {
        return FirstOf(tied, [&](const Mutual& one) { return one.clubId == clubId; });
    };
    bool any = false;
    for (const Fixture& fixture : league.fixtures) {
        Mutual* home = find(fixture.homeId);
        Mutual* away = home ? find(fixture.awayId) : nullptr;
        if (!away) continue;
        if (!fixture.played) return;
        any = true;
        const int difference = fixture.homeGoals - fixture.awayGoals;
        home->goalDifference += difference;
        away->goalDifference -= difference;
        home->points += difference > 0 ? 3 : difference == 0 ? 1 : 0;
        away->points += difference < 0 ? 3 : difference == 0 ? 1 : 0;
    }
    if (!any) return;
    std::stable_sort(first, last, [&](const ClubStanding& a, const ClubStanding& b) {
        return find(a.clubId)->Merits() > find(b.clubId)->Merits();
    });
}

void HeadToHead(const WorldContext& ctx, Table& table, const LeagueState& league) {
    if (!UsesHeadToHead(ctx, league.leagueId)) return;
    for (size_t start = 0; start < table.size();) {
        size_t end = start + 1;
        while (end < table.size() && table[end].points == table[start].points)
            ++end;
        if (end - start > 1) ReorderTied(table, start, end - start, league);
        start = end;
    }
}

Table SortedTable(const WorldContext& ctx, const LeagueState& league) {
    Table table = Sort(league.standings, RuleOf(ctx, league.leagueId));
    HeadToHead(ctx, table, league);
    return table;
}

Table DisplayTable(const WorldContext& ctx, const LeagueState& league) {
    if (Started(&league)) return SortedTable(ctx, league);
    Table table = league.standings;
    std::stable_sort(table.begin(), table.end(), [&](const ClubStanding& a, const ClubStanding& b) {
        return ctx.Strength(a.clubId) > ctx.Strength(b.clubId);
    });
    return table;
}

int PositionOf(const WorldContext& ctx, const LeagueState& league, std::string_view clubId) {
    const Table table = SortedTable(ctx, league);
    for (size_t i = 0; i < table.size(); ++i)
        if (table[i].clubId == clubId) return static_cast<int>(i) + 1;
    return -1;
}
int PlaceOf(const WorldContext& ctx, const LeagueState* league, std::string_view clubId) {
    return Started(league) ? std::max(0, PositionOf(ctx, *league, clubId)) : 0;
}

static void Add(ClubStanding& total, const ClubStanding& row) {
    total.played += row.played;
    total.won += row.won;
    total.drawn += row.drawn;
    total.lost += row.lost;
    total.goalsFor += row.goalsFor;
    total.goalsAgainst += row.goalsAgainst;
    total.points += row.points;
}

Table AnnualStandings(const LeagueState& league) {
    Table annual;
    for (const Table* stage : {&league.previousStage, &league.standings}) {
        for (const ClubStanding& row : *stage) {
            const auto found =
                std::find_if(annual.begin(), annual.end(),
                             [&](const ClubStanding& total) { return total.clubId == row.clubId; });
            if (found == annual.end())
                annual.push_back(row);
            else
                Add(*found, row);
        }
    }
    return annual;
}

template <class Rows>
static Table Combined(const WorldContext& ctx, const std::vector<const LeagueState*>& leagues,
                      Rows rowsOf) {
    if (leagues.empty()) return {};
    Table all;
    for (const LeagueState* league : leagues) {
        const Table rows = rowsOf(*league);
        all.insert(all.end(), rows.begin(), rows.end());
    }
    all = Sort(std::move(all), RuleOf(ctx, leagues[0]->leagueId));
    if (leagues.size() == 1) HeadToHead(ctx, all, *leagues[0]);
    return all;
}

Table CombinedTable(const WorldContext& ctx, const std::vector<const LeagueState*>& leagues) {
    return Combined(ctx, leagues, AnnualStandings);
}
Table CombinedStageTable(const WorldContext& ctx, const std::vector<const LeagueState*>& leagues) {
    return Combined(ctx, leagues, [](const LeagueState& league) { return league.standings; });
}

}  // namespace LeagueService
