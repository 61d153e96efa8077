#include "World/WorldStatsService.h"

#include <algorithm>
#include <functional>
#include <tuple>

#include "Context/WorldContext.h"
#include "Platform/Hash.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Records/SaveData.h"
#include "Season/LeagueService.h"
#include "World/ScorerService.h"
#include "World/SquadLayout.h"
#include "World/StatNorms.h"

namespace WorldStatsService {

constexpr StatKind Estimated[] = {StatKind::KeyPasses, StatKind::Tackles, StatKind::Interceptions,
                                  StatKind::Duels, StatKind::Blocks};

int WorldValue(const Unwatched& player, StatKind kind) {
    if (player.matches < 1 || !StatNorms::HasBackground(kind)) return 0;
    const float background =
        StatNorms::Background(player.role, kind) * StatNorms::OvrFactor(player.ovr) *
        StatNorms::Character(player.id, player.name, kind) * StatNorms::WorldMinutes / 90;
    const float perMatch = StatNorms::ExpectedEpisodes(player.role, kind, player.ovr) + background;
    return static_cast<int>(perMatch * static_cast<float>(player.matches));
}

static void Estimate(StatRow& row, int ovr) {
    for (const StatKind kind : Estimated)
        row.At(kind) = WorldValue({row.role, ovr, row.matches, row.playerId, row.name}, kind);
}

// ---- Cups ----

namespace {

using Credit = std::function<void(int scored, const std::string& match)>;

void CreditTie(const CupTie& tie, const std::string& clubId, const Credit& credit) {
    const bool home = tie.homeId == clubId;
    if (!home && tie.awayId != clubId) return;
    const std::string key = "t" + std::to_string(tie.round) + "|" + tie.homeId + "|" + tie.awayId;
    // The winner of a shoot-out has one goal more in his total.
    const int total =
        home ? tie.homeGoals - tie.homeShootoutGoal : tie.awayGoals - tie.awayShootoutGoal;
    if (!tie.twoLegs) {
        if (tie.played) credit(total, key);
        return;
    }
    if (tie.leg < 1 && !tie.played) return;
    const int first = home ? tie.firstHomeGoals : tie.firstAwayGoals;
    credit(first, key + "|1");
    if (tie.played) credit(total - first, key + "|2");
}

void CreditPhase(const LeagueState& phase, const std::string& clubId, const Credit& credit) {
    if (!Contains(phase.clubIds, clubId)) return;
    for (const Fixture& fixture : phase.fixtures) {
        if (!fixture.played || !fixture.Involves(clubId)) continue;
        credit(fixture.Of(clubId).scored, "p" + phase.leagueId + "|" +
                                              std::to_string(fixture.round) + "|" + fixture.homeId +
                                              "|" + fixture.awayId);
    }
}

}  // namespace

CupSeason CupMatches(const WorldState& world, StatScope scope, const std::string& clubId,
                     const std::vector<ScorerState*>& squad) {
    CupSeason season{0, std::vector<int>(squad.size()), std::vector<int>(squad.size())};
    const SquadLayout& layout = SquadLayout::Of(&world);
    for (const CupState& cup : world.cups) {
        if (cup.countryId.empty() != (scope == StatScope::Continental)) continue;
        const Credit credit = [&](int scored, const std::string& match) {
            ++season.matches;
            if (scored < 1 || squad.empty()) return;
            Random random(static_cast<int32_t>(Hash::Fnv1a(
                cup.cupId + "|" + std::to_string(cup.season) + "|" + match + "|" + clubId)));
            ScorerService::Distribute(
                squad, layout, scored, random, [&](size_t scorer) { ++season.goals[scorer]; },
                [&](size_t provider) { ++season.assists[provider]; });
        };
        for (const auto* ties : {&cup.history, &cup.ties})
            for (const CupTie& tie : *ties)
                CreditTie(tie, clubId, credit);
        if (cup.leaguePhase) CreditPhase(*cup.leaguePhase, clubId, credit);
        for (const LeagueState& group : cup.groups)
            CreditPhase(group, clubId, credit);
    }
    return season;
}

// ---- The hero ----

StatRow HeroRow(const SaveData& save, const StatLine& line, int heroOvr) {
    const PlayerState& hero = save.player;
    StatRow row;
    row.playerId = -1;
    row.name = hero.FullName();
    row.clubId = save.career.clubId;
    row.role = hero.positionId;
    row.isHero = true;
    row.matches = line.matches;
    row.At(StatKind::Goals) = line.goals;
    row.At(StatKind::Assists) = line.assists;
    for (const StatKind kind : Estimated) {
        const float unseen = StatNorms::Background(row.role, kind) * StatNorms::OvrFactor(heroOvr) *
                             StatNorms::Character(row.playerId, row.name, kind) *
                             static_cast<float>(line.minutes) / 90;
        row.At(kind) = line.Get(kind) + static_cast<int>(unseen);
    }
    return row;
}

StatRow HeroRow(const SaveData& save, StatScope scope, int heroOvr) {
    StatBook book = save.player.seasonBook;
    return HeroRow(save, book.Of(scope), heroOvr);
}

// ---- Tables ----

enum class Who { Everybody, Scorers };

int MatchesOfRival(const SaveData& save, StatScope scope, int ofClub) {
    const CareerState& career = save.career;
    StatBook book = save.player.seasonBook;
    int minutes =
        scope == StatScope::League ? save.player.LeagueTotals().minutes : book.Of(scope).minutes;
    if (!career.clubsBefore.empty())  // what he played there took nobody's place here
        minutes = std::min(minutes, career.demand.tally.minutes);
    return std::max(0, ofClub - minutes / 90);
}

static void AddClub(const SaveData& save, const WorldContext& ctx, StatScope scope,
                    const std::string& clubId, Who who, std::vector<StatRow>& rows) {
    constexpr int kUnknownOvr = 60;
    const ScorerService::Squad& squad = ScorerService::SquadOf(*ctx.world, clubId);
    const bool league = scope == StatScope::League;
    const LeagueState* division = league ? ctx.DivisionOfClub(clubId) : nullptr;
    const CupSeason cups =
        league || squad.empty() ? CupSeason{} : CupMatches(*ctx.world, scope, clubId, squad);
    const int matches = !league ? cups.matches : division ? division->round : 0;
    for (size_t i = 0; i < squad.size(); ++i) {
        const ScorerState& player = *squad[i];
        const int goals = league ? player.goals : cups.goals[i];
        if (who == Who::Scorers && goals == 0) continue;
        StatRow& row = rows.emplace_back();
        row.playerId = player.id;
        row.name = player.name;
        row.clubId = clubId;
        row.role = SquadLayout::RoleOf(player.share);
        const bool isRival = player.id > 0 && player.id == save.career.rival.playerId;
        row.matches = isRival ? MatchesOfRival(save, scope, matches) : matches;
        row.At(StatKind::Goals) = goals;
        row.At(StatKind::Assists) = league ? player.assists : cups.assists[i];
        if (who == Who::Everybody) Estimate(row, player.ovr < 1 ? kUnknownOvr : player.ovr);
    }
}

// Deeds that nobody has counted apart: some of his matches have their share of them.
static void CutTo(StatRow& row, int matches) {
    for (const StatKind kind : Estimated)
        row.At(kind) =
            row.matches < 1 ? 0 : row.Get(kind) * std::min(matches, row.matches) / row.matches;
    row.matches = matches;
}

// What he did in another league, earlier in the season, wins him no race of this one.
static StatRow HeroInLeague(const SaveData& save, int heroOvr) {
    StatRow row = HeroRow(save, StatScope::League, heroOvr);
    const CareerTotals& elsewhere = save.player.totalsElsewhere;
    row.At(StatKind::Goals) -= elsewhere.goals;
    row.At(StatKind::Assists) -= elsewhere.assists;
    CutTo(row, row.matches - elsewhere.matches);
    return row;
}

// This season. His book doesn't tell the cups there from those here.
static bool CameFromAbroad(const SaveData& save, const WorldContext& ctx) {
    return FirstOf(save.career.clubsBefore, [&](const std::string& club) {
        return ctx.CountryOfClub(club) != ctx.CountryOfClub(save.career.clubId);
    });
}

static std::vector<StatRow> RowsOf(Who who, const SaveData& save, const WorldContext& ctx,
                                   StatScope scope, const std::vector<std::string>& clubIds,
                                   int heroOvr) {
    std::vector<StatRow> rows;
    for (const std::string& clubId : clubIds) {
        AddClub(save, ctx, scope, clubId, who, rows);
        if (clubId == save.career.clubId && scope != StatScope::National)
            rows.push_back(scope == StatScope::League ? HeroInLeague(save, heroOvr)
                                                      : HeroRow(save, scope, heroOvr));
    }
    if (scope != StatScope::League && CameFromAbroad(save, ctx))
        std::erase_if(rows, [](const StatRow& row) { return row.isHero; });
    return rows;
}

std::vector<StatRow> Rows(const SaveData& save, const WorldContext& ctx, StatScope scope,
                          const std::vector<std::string>& clubIds, int heroOvr) {
    return RowsOf(Who::Everybody, save, ctx, scope, clubIds, heroOvr);
}

std::vector<StatRow> Scorers(const SaveData& save, const WorldContext& ctx, StatScope scope,
                             const std::vector<std::string>& clubIds, int heroOvr) {
    return RowsOf(Who::Scorers, save, ctx, scope, clubIds, heroOvr);
}

// Behind his equals stands the hero, as in the table. Rows are big: each is moved once, when its
// place is known.
void Sort(std::vector<StatRow>& rows, StatKind kind) {
    std::vector<StatRow*> order;
    order.reserve(rows.size());
    for (StatRow& row : rows)
        order.push_back(&row);
    const auto merits = [&](const StatRow& row) {
        return std::tuple(-row.Get(kind), row.isHero, row.matches, std::string_view(row.name));
    };
    std::stable_sort(order.begin(), order.end(),
                     [&](const StatRow* a, const StatRow* b) { return merits(*a) < merits(*b); });
    std::vector<StatRow> sorted;
    sorted.reserve(rows.size());
    for (StatRow* row : order)
        sorted.push_back(std::move(*row));
    rows = std::move(sorted);
}

std::vector<StatRow> Race(const SaveData& save, const WorldContext& ctx, StatScope scope,
                          const std::vector<std::string>& clubIds, StatKind kind, int heroOvr) {
    std::vector<StatRow> rows = Rows(save, ctx, scope, clubIds, heroOvr);
    Sort(rows, kind);
    return rows;
}

std::vector<StatRow> NationalRace(const SaveData& save, const CupState& cup, StatKind kind,
                                  int heroOvr) {
    constexpr int kTournamentOvr = 70;
    std::vector<StatRow> rows;
    if (!cup.nationalAwards) return rows;
    for (const TournamentPlayerRecord& record : cup.nationalAwards->players) {
        StatRow row;
        if (record.isPlayer) {
            row = HeroRow(save, StatScope::National, heroOvr);
            CutTo(row, record.matches);
        } else {
            row.playerId = record.playerId;
            row.name = record.name;
            row.clubId = record.countryId;
            row.role = record.positionId;
        }
        row.matches = record.matches;
        row.At(StatKind::Goals) = record.goals;
        row.At(StatKind::Assists) = record.assists;
        if (!record.isPlayer) Estimate(row, kTournamentOvr);
        rows.push_back(std::move(row));
    }
    Sort(rows, kind);
    return rows;
}

// ---- Clean sheets ----

int CleanSheets(const LeagueState& division, std::string_view clubId) {
    const auto played = LeagueService::PlayedBy(division, clubId);
    return static_cast<int>(
        std::count_if(played.begin(), played.end(),
                      [&](const Fixture* fixture) { return fixture->Of(clubId).conceded == 0; }));
}

int CleanSheetStreak(const LeagueState& division, std::string_view clubId) {
    const auto played = LeagueService::PlayedBy(division, clubId);
    const auto last = std::find_if(played.rbegin(), played.rend(), [&](const Fixture* fixture) {
        return fixture->Of(clubId).conceded > 0;
    });
    return static_cast<int>(last - played.rbegin());
}

}  // namespace WorldStatsService
