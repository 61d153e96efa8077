#include "Honours/MonthlyAwardService.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <tuple>

#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Honours/SeasonScoreService.h"
#include "Platform/Lists.h"
#include "Records/Hero.h"
#include "Records/World.h"
#include "World/ScorerService.h"

namespace MonthlyAwardService {

using SeasonScoreService::PositionProfile;
using SeasonScoreService::RoleProfiles;

// ---- Months ----

int Month(Date date) {
    return YearOf(date) * 100 + MonthOf(date);
}
static int After(int month) {
    return month % 100 == 12 ? month + 89 : month + 1;
}
static int Before(int month) {
    return month % 100 == 1 ? month - 89 : month - 1;
}

// What world players are rated. A club's part needs its table, so each is worked out once.
class WorldRatings {
public:
    explicit WorldRatings(const Judge& judge) : judge(judge) {}
    float Of(const std::string& clubId, const PositionProfile& position) {
        auto [club, isNew] = clubs.try_emplace(clubId);
        if (isNew)
            club->second =
                SeasonScoreService::WorldRatingClubPart(judge.world, clubId, judge.config);
        return SeasonScoreService::WorldRating(club->second, position, judge.config);
    }

private:
    const Judge& judge;
    std::unordered_map<std::string, float> clubs;
};

// ---- Before a match ----

std::vector<Snapshot> Capture(WorldState& world, const LeagueState& division, const Fixture* only) {
    std::vector<Snapshot> snapshots;
    for (const Fixture& fixture : division.fixtures) {
        if (fixture.played || (only ? &fixture != only : fixture.round != division.round)) continue;
        Snapshot& snapshot = snapshots.emplace_back(Snapshot{&fixture, {}});
        for (const std::string* clubId : {&fixture.homeId, &fixture.awayId})
            for (const ScorerState* player : ScorerService::SquadOf(world, *clubId))
                snapshot.players.push_back({player, player->goals, player->assists});
    }
    return snapshots;
}

// ---- After it ----

namespace {

struct Deed {
    std::string clubId, name, position;
    bool isPlayer = false;
    float rating = 0;
    int goals = 0, assists = 0;
};

std::string RowKey(int month, const std::string& leagueId, const Deed& deed) {
    return deed.isPlayer ? fmt::format("{}|{}|player", month, leagueId)
                         : fmt::format("{}|{}|npc|{}|{}", month, leagueId, deed.clubId, deed.name);
}

void FillCache(MonthlyAwardsState& awards) {
    MonthlyAwardsCache& cache = *awards.cache;
    if (cache.lookup.size() != awards.performances.size()) {
        cache.lookup.clear();
        for (MonthlyPerformance& row : awards.performances)
            cache
                .lookup[RowKey(row.month, row.leagueId, {row.clubId, row.name, {}, row.isPlayer})] =
                &row;
    }
    if (cache.fixtureSet.size() != awards.fixtures.size())
        cache.fixtureSet = {awards.fixtures.begin(), awards.fixtures.end()};
}

void Add(MonthlyAwardsState& awards, int month, const std::string& leagueId, const Deed& deed) {
    MonthlyPerformance*& row = awards.cache->lookup[RowKey(month, leagueId, deed)];
    if (!row) {
        row = &awards.performances.emplace_back();
        row->month = month;
        row->leagueId = leagueId;
        row->name = deed.name;
        row->isPlayer = deed.isPlayer;
    }
    row->clubId = deed.clubId;
    row->position = deed.position;
    ++row->matches;
    row->goals += deed.goals;
    row->assists += deed.assists;
    row->ratingSum += deed.rating;
}

std::string FixtureKey(int month, const Round& round, const Fixture& fixture) {
    return fmt::format("{}|{}|{}|{}|{}|{}", month, round.season, round.division.leagueId,
                       fixture.round, fixture.homeId, fixture.awayId);
}

Deed DeedOf(const HeroMatch& match, const RoleProfiles& profiles) {
    const PlayerState& hero = match.hero;
    return {match.clubId, hero.FullName(), profiles.OfRole(hero.positionId).shortName,
            true,         match.rating,    match.goals,
            match.assists};
}

}  // namespace

void Record(MonthlyAwardsState& awards, const std::vector<Snapshot>& before, const Round& round,
            const Judge& judge, const HeroMatch* heroMatch) {
    if (before.empty()) return;
    const int month = Month(round.date);
    // A month that is half over when the counting begins would be unfair.
    if (awards.firstEligibleMonth == 0) awards.firstEligibleMonth = After(month);
    if (month < awards.firstEligibleMonth || month <= awards.closedThrough) return;
    FillCache(awards);
    const RoleProfiles profiles(judge.positions);
    WorldRatings ratings(judge);
    const std::string& leagueId = round.division.leagueId;
    for (const Snapshot& snapshot : before) {
        const Fixture& fixture = *snapshot.fixture;
        std::string key = FixtureKey(month, round, fixture);
        if (!fixture.played || !awards.cache->fixtureSet.insert(key).second) continue;
        awards.fixtures.push_back(std::move(key));
        for (const auto& [player, goals, assists] : snapshot.players) {
            if (heroMatch && player->id > 0 && player->id == heroMatch->benchedId) continue;
            const PositionProfile& position = profiles.OfShare(player->share);
            Add(awards, month, leagueId,
                {player->clubId, player->name, position.shortName, false,
                 ratings.Of(player->clubId, position), std::max(0, player->goals - goals),
                 std::max(0, player->assists - assists)});
        }
        if (heroMatch && fixture.Involves(heroMatch->clubId))
            Add(awards, month, leagueId, DeedOf(*heroMatch, profiles));
    }
}

// ---- The race ----

namespace {

using Rows = std::vector<const MonthlyPerformance*>;

int MinMatches(const Rows& rows, const BalanceConfig& config) {
    int most = 0;
    for (const MonthlyPerformance* row : rows)
        most = std::max(most, row->matches);
    return std::max(
        config.awardMonthMinMatches,
        static_cast<int>(std::ceil(config.awardMonthMinMatchShare * static_cast<float>(most))));
}

AwardCandidate CandidateOf(const MonthlyPerformance& row, const Judge& judge,
                           WorldRatings& ratings) {
    const PositionProfile position = PositionProfile::Of(FirstOf(
        judge.positions, [&](const PositionDef& one) { return one.shortName == row.position; }));
    const float rating = row.ratingSum / static_cast<float>(row.matches);
    const float score = SeasonScoreService::ShortRaceScore(
        {{}, row.clubId, {}, row.goals, row.assists, rating, position}, row.matches,
        ratings.Of(row.clubId, position), judge.world, judge.config);
    return {row.name, row.clubId,   row.goals,    row.assists,
            score,    row.isPlayer, row.position, rating};
}

std::vector<AwardCandidate> RaceOf(const Rows& rows, const Judge& judge) {
    const int least = MinMatches(rows, judge.config);
    WorldRatings ratings(judge);
    std::vector<AwardCandidate> race;
    for (const MonthlyPerformance* row : rows)
        if (row->matches >= least) race.push_back(CandidateOf(*row, judge, ratings));
    std::stable_sort(race.begin(), race.end(),
                     [](const AwardCandidate& a, const AwardCandidate& b) {
                         return std::tie(b.score, b.goals, a.name, a.clubId) <
                                std::tie(a.score, a.goals, b.name, b.clubId);
                     });
    return race;
}

// The months of a league in the order in which they began.
std::vector<Rows> OpenMonths(const MonthlyAwardsState& awards, int before) {
    std::vector<Rows> groups;
    for (const MonthlyPerformance& row : awards.performances) {
        if (row.month >= before || row.month <= awards.closedThrough) continue;
        Rows* group = FirstOf(groups, [&](const Rows& one) {
            return one[0]->month == row.month && one[0]->leagueId == row.leagueId;
        });
        (group ? *group : groups.emplace_back()).push_back(&row);
    }
    return groups;
}

}  // namespace

std::vector<AwardCandidate> CurrentRace(const MonthlyAwardsState& awards, int month,
                                        const Judge& judge) {
    const MonthlyPerformance* own = nullptr;  // in the league that he came to last
    for (const MonthlyPerformance& row : awards.performances)
        if (row.month == month && row.isPlayer) own = &row;
    if (!own) return {};
    Rows rows;
    for (const MonthlyPerformance& row : awards.performances)
        if (row.month == month && row.leagueId == own->leagueId) rows.push_back(&row);
    return RaceOf(rows, judge);
}

static void Forget(MonthlyAwardsState& awards, int before) {
    std::erase_if(awards.fixtures,
                  [&](const std::string& key) { return std::atoi(key.c_str()) < before; });
    awards.performances.RemoveIf([&](const MonthlyPerformance& row) { return row.month < before; });
    *awards.cache = {};
}

std::vector<MonthlyAwardRecord> CloseBefore(MonthlyAwardsState& awards, Date day,
                                            const Judge& judge) {
    const int current = Month(day);
    if (awards.closedThrough >= Before(current)) return {};
    std::vector<MonthlyAwardRecord> closed;
    for (const Rows& rows : OpenMonths(awards, current)) {
        const std::vector<AwardCandidate> race = RaceOf(rows, judge);
        const auto hero =
            FirstOf(race, [](const AwardCandidate& candidate) { return candidate.isPlayer; });
        const bool given = FirstOf(awards.history, [&](const MonthlyAwardRecord& record) {
            return record.month == rows[0]->month && record.leagueId == rows[0]->leagueId;
        });
        if (!hero || given) continue;
        closed.push_back({rows[0]->month, rows[0]->leagueId, race.front(),
                          1 + static_cast<int>(hero - race.data())});
    }
    awards.history.insert(awards.history.end(), closed.begin(), closed.end());
    Forget(awards, current);
    awards.closedThrough = Before(current);
    return closed;
}

}  // namespace MonthlyAwardService
