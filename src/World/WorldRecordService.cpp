#include "World/WorldRecordService.h"

#include <algorithm>
#include <numeric>

#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Data/WorldDef.h"
#include "Platform/Hash.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "Records/World.h"
#include "Season/LeagueService.h"
#include "Season/SeasonService.h"
#include "World/PlayerValueService.h"
#include "World/ScorerService.h"
#include "World/SquadLayout.h"

namespace WorldRecordService {

constexpr size_t NewsLimit = 2;

std::string SeasonKey(std::string_view leagueId) {
    return "season:" + std::string(leagueId);
}

const WorldRecord* Find(const WorldState& world, std::string_view key) {
    return FirstOf(world.records, [&](const WorldRecord& record) { return record.key == key; });
}
static WorldRecord* Find(WorldState& world, std::string_view key) {
    return const_cast<WorldRecord*>(Find(std::as_const(world), key));
}

// ---- The records that a world begins with ----

namespace {

// Invents a record: the same for the same key in every career.
class Legend {
public:
    explicit Legend(std::string_view key)
        : random(static_cast<int32_t>(Hash::Polynomial(key, 17, 31))) {
        record.key = key;
    }

    double Share() { return random.NextDouble(); }
    WorldRecord HeldBy(const CountryDef* country, int firstYear, int years, int64_t value) {
        record.holder = country && country->nameBank.IsUsable()
                            ? country->nameBank.RandomName(random)
                            : "R. Pembrook";
        record.year = firstYear + random.Next(years);
        record.value = value;
        return record;
    }

private:
    Random random;
    WorldRecord record;
};

constexpr int kFirstYear = 1975, kYears = 46;

const CountryDef* StrongestCountry(const WorldDef& definition) {
    const CountryDef* strongest = nullptr;
    for (const CountryDef& country : definition.countries)
        if (country.HasLeagues() && (!strongest || country.prestige > strongest->prestige))
            strongest = &country;
    return strongest;
}

// Above everybody who plays today.
int64_t FeeToBegin(const WorldState& world, const BalanceConfig& config) {
    constexpr int64_t kStep = 500'000;
    int64_t dearest = 0;
    for (const ScorerState& player : world.scorers)
        if (player.id > 0)
            dearest = std::max(
                dearest, PlayerValueService::ValueOf(player.ovr, player.age,
                                                     SquadLayout::RoleOf(player.share), config));
    return std::max(kStep, RoundToInt64(static_cast<double>(dearest) * 1.4 / kStep) * kStep);
}

}  // namespace

void Seed(const WorldContext& ctx, const BalanceConfig& config) {
    WorldState& world = *ctx.world;
    if (!world.livingPlayers) return;
    const auto isMissing = [&](std::string_view key) { return !Find(world, key); };
    for (const LeagueState& division : world.divisions) {
        const std::string key = SeasonKey(division.leagueId);
        if (division.leagueId.empty() || !isMissing(key)) continue;
        Legend legend(key);
        const int goals =
            RoundToInt((legend.Share() * 0.08 + 0.88) * LeagueService::RoundsPerSeason(division));
        const CountryDef* country =
            ctx.def->CountryOfLeague(SeasonService::BaseLeagueId(division.leagueId));
        world.records.push_back(legend.HeldBy(country, kFirstYear, kYears, std::max(1, goals)));
    }
    const CountryDef* strongest = StrongestCountry(*ctx.def);
    for (const auto& [key, value] : {std::pair(CareerGoalsKey, 400), std::pair(BallonKey, 5)})
        if (isMissing(key))
            world.records.push_back(Legend(key).HeldBy(strongest, kFirstYear, kYears, value));
    if (isMissing(FeeKey))
        world.records.push_back(
            Legend(FeeKey).HeldBy(strongest, 2000, 21, FeeToBegin(world, config)));
}

// ---- A season's end ----

Tops SeasonTops(WorldState& world) {
    Tops tops;
    for (const LeagueState& division : world.divisions) {
        const auto best = ScorerService::TopScorers(world, division, 1);
        tops.emplace_back(division.leagueId, best.empty() ? nullptr : best.front());
    }
    return tops;
}

namespace {

// Who may take a record.
struct Challenge {
    const ScorerState* best = nullptr;  // of the world; may be none
    int bestValue = 0, heroValue = 0;
    const char* heroLine;  // when the hero takes it
};

class YearEnd {
public:
    YearEnd(WorldState& world, int year, const HeroYear* hero)
        : world(world), year(year), hero(hero) {}

    // True when somebody new has taken it: the news.
    bool Contest(std::string_view key, const Challenge& challenge) {
        WorldRecord* record = Find(world, key);
        if (!record) return false;
        const int hero = challenge.heroValue;
        if (hero >= 1 && hero >= challenge.bestValue && hero > record->value) {
            const bool isNew = !record->hero;
            if (isNew)
                Tell(lines, LineKind::Week,
                     L::F(challenge.heroLine, hero, record->value, record->holder,
                          std::to_string(record->year)));
            *record = {record->key, HeroName(), 0, HeroClub(), year, hero, true};
            return isNew;
        }
        if (!challenge.best || challenge.bestValue < 1 || challenge.bestValue <= record->value)
            return false;
        const ScorerState& best = *challenge.best;
        *record = {record->key, best.name, best.id, best.clubId, year, challenge.bestValue, false};
        return true;
    }

    ReportLines lines;

private:
    std::string HeroName() const { return hero->player.FullName(); }
    std::string HeroClub() const {
        const auto& history = hero->career.history;
        return history.empty() ? hero->career.clubId : history.back().clubId;
    }

    WorldState& world;
    const int year;
    const HeroYear* hero;
};

// The first of those who have the most.
template <class Merit>
Challenge Leader(const WorldState& world, Merit merit) {
    Challenge challenge;
    for (const ScorerState& player : world.scorers) {
        if (player.id < 1 || (challenge.best && merit(player) <= challenge.bestValue)) continue;
        challenge.best = &player;
        challenge.bestValue = merit(player);
    }
    return challenge;
}

int CareerGoals(const CareerState& career) {
    return std::accumulate(
        career.history.begin(), career.history.end(), 0,
        [](int goals, const SeasonRecord& season) { return goals + season.goals; });
}

std::string LeagueOf(const CareerState& career) {
    const bool known = !career.history.empty() && !career.history.back().leagueId.empty();
    return known ? career.history.back().leagueId : career.leagueId;
}

}  // namespace

ReportLines CloseSeason(const WorldContext& ctx, int closedSeason, const Tops& tops,
                        const HeroYear* hero) {
    WorldState& world = *ctx.world;
    if (!world.livingPlayers || world.records.empty()) return {};
    YearEnd end(world, SeasonService::Year(closedSeason), hero);
    std::vector<std::string> taken;  // the news

    Challenge goals =
        Leader(world, [](const ScorerState& player) { return player.cGoals + player.goals; });
    goals.heroValue = hero ? CareerGoals(hero->career) : 0;
    goals.heroLine = "Ты побил рекорд мира по голам в лигах за карьеру: {0} (было {1} — {2}, {3}).";
    if (end.Contest(CareerGoalsKey, goals)) taken.emplace_back(CareerGoalsKey);

    Challenge balls = Leader(world, [](const ScorerState& player) { return player.balls; });
    balls.heroValue = hero ? hero->goldenBalls : 0;
    balls.heroLine = "Ты побил рекорд мира по Золотым мячам: {0} (было {1} — {2}, {3}).";
    if (end.Contest(BallonKey, balls)) taken.emplace_back(BallonKey);

    const std::string own = hero ? LeagueOf(hero->career) : "";
    for (const auto& [leagueId, best] : tops) {
        const bool isOwn = hero && leagueId == own;
        const Challenge season{
            best, best ? best->goals : 0, isOwn ? hero->leagueGoals : 0,
            "Ты побил рекорд лиги по голам за сезон: {0} (было {1} — {2}, {3})."};
        const std::string key = SeasonKey(leagueId);
        const WorldRecord* record = Find(std::as_const(world), key);
        const bool wasHis = record && record->hero;
        if (end.Contest(key, season) && (isOwn || wasHis)) taken.push_back(key);
    }
    world.recordsThisSummer.clear();
    for (size_t i = 0; i < std::min(taken.size(), NewsLimit); ++i)
        world.recordsThisSummer.push_back(*Find(world, taken[i]));
    return std::move(end.lines);
}

// ---- Fees ----

int64_t FeeRecord(const WorldState& world) {
    const WorldRecord* record = world.livingPlayers ? Find(world, FeeKey) : nullptr;
    return record ? record->value : 0;
}

std::string Fee(WorldState& world, const Purchase& purchase) {
    WorldRecord* record = world.livingPlayers ? Find(world, FeeKey) : nullptr;
    if (!record || purchase.fee <= record->value) return {};
    const WorldRecord old = *record;
    *record = {old.key,       purchase.name, purchase.playerId, purchase.clubId,
               purchase.year, purchase.fee,  purchase.hero};
    if (world.recordsThisSummer.size() < NewsLimit) world.recordsThisSummer.push_back(*record);
    return purchase.hero
               ? L::F("Это рекорд мира: {0} (было {1} — {2}, {3}).", Money::Format(purchase.fee),
                      Money::Format(old.value), old.holder, std::to_string(old.year))
               : std::string();
}

// ---- How far it is ----

static const WorldRecord* LeagueRecord(const WorldState& world, std::string_view leagueId) {
    return world.livingPlayers ? Find(world, SeasonKey(leagueId)) : nullptr;
}

int GoalsToLeagueRecord(const WorldState& world, std::string_view leagueId, int heroGoals) {
    const WorldRecord* record = LeagueRecord(world, leagueId);
    if (!record || record->hero || heroGoals < 1) return 0;
    return static_cast<int>(std::max<int64_t>(0, record->value - heroGoals + 1));
}

std::string LeagueLine(const WorldState& world, std::string_view leagueId, int heroGoals) {
    const WorldRecord* record = LeagueRecord(world, leagueId);
    if (!record) return {};
    if (!record->hero && heroGoals > record->value)  // it is his once the season is over
        return L::F("Ты побил рекорд лиги по голам за сезон: {0} (было {1} — {2}, {3}).", heroGoals,
                    record->value, record->holder, std::to_string(record->year));
    std::string line = L::F("Рекорд лиги по голам за сезон: {0} — {1}, {2}.", record->value,
                            record->holder, std::to_string(record->year));
    const int left = GoalsToLeagueRecord(world, leagueId, heroGoals);
    return left < 1 ? line : line + " " + L::F("Чтобы побить — ещё {0}.", Plural::Goals(left));
}

}  // namespace WorldRecordService
