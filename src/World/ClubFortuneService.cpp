#include "World/ClubFortuneService.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Data/WorldDef.h"
#include "Platform/Hash.h"
#include "Platform/Random.h"
#include "Records/World.h"
#include "Season/LeagueService.h"
#include "Season/SeasonService.h"

namespace ClubFortuneService {

constexpr size_t EventMinClubs = 8;  // in a division
constexpr size_t BoostPool = 8;      // one of the strongest rises, but not the strongest

// ---- One club ----

float Headroom(float strength, const BalanceConfig& config) {
    const float width = std::max(config.clubDriftHeadroom, 0.01f);
    return std::clamp((config.clubDriftCeiling - strength) / width, 0.0f, 1.0f);
}

float Limit(const Club& club, const BalanceConfig& config) {
    const float lower =
        std::max(-config.clubFormLimit, std::min(config.clubDriftFloor - club.defined, 0.0f));
    const float upper =
        std::min(config.clubFormLimit, std::max(config.clubDriftCeiling - club.defined, 0.0f));
    return std::clamp(club.change, lower, upper);
}

float Temper(const std::string& clubId) {
    if (clubId.empty()) return 1;
    return static_cast<float>(Hash::Fnv1a(clubId) % 601) / 1000 + 0.7f;
}

float Next(const Club& club, const Season& season, const BalanceConfig& config) {
    const float quarter = std::max(static_cast<float>(season.clubs) * 0.25f, 1.0f);
    const float surprise =
        std::clamp(static_cast<float>(season.expected - season.place) / quarter, -1.0f, 1.0f);
    float move = surprise * config.clubDriftResult * season.temper +
                 config.clubDriftNoise * static_cast<float>(std::clamp(season.noise, -1.0, 1.0));
    if (move > 0) move *= Headroom(club.defined + club.change, config);
    return Limit({club.defined, move + (1 - config.clubDriftPull) * club.change}, config);
}

// ---- A division ----

std::vector<std::string> ByStrength(const WorldContext& ctx,
                                    const std::vector<ClubStanding>& table) {
    std::vector<std::string> clubs;
    for (const ClubStanding& row : table)
        clubs.push_back(row.clubId);
    std::sort(clubs.begin(), clubs.end());  // who decides between equals
    return ctx.StrongestFirst(std::move(clubs));
}

namespace {

struct Year {
    const WorldContext& ctx;
    const BalanceConfig& config;
    Random& random;
    int nextSeason;

    void Drift(const LeagueService::Table& table,
               const std::vector<std::string>& byStrength) const {
        for (size_t place = 0; place < table.size(); ++place) {
            const std::string& clubId = table[place].clubId;
            const ClubEntry* club = ctx.def->TryGetClub(clubId);
            if (!club) continue;
            Season season;
            season.expected = static_cast<int>(
                std::find(byStrength.begin(), byStrength.end(), clubId) - byStrength.begin());
            season.place = static_cast<int>(place);
            season.clubs = static_cast<int>(table.size());
            season.temper = Temper(clubId);
            season.noise = random.NextDouble();
            season.noise += random.NextDouble() - 1;
            ctx.SetFormDelta(clubId, Next({club->strength, ctx.FormDelta(clubId)}, season, config));
        }
    }

    void RollEvents(const std::vector<std::string>& byStrength) const {
        std::string riser;
        if (random.Happens(static_cast<double>(config.clubEventChance))) {
            const auto pool = static_cast<int>(std::min(byStrength.size(), BoostPool));
            riser = byStrength[static_cast<size_t>(1 + random.Next(pool - 1))];
            const bool owner = random.NextDouble() < 0.5;
            Strike(riser, owner ? Kind::NewOwner : Kind::GoldenGeneration);
        }
        if (!random.Happens(static_cast<double>(config.clubEventChance))) return;
        const int place = random.NextDouble() < 0.5 ? 0 : 1 + random.Next(2);
        const std::string& faller = byStrength[static_cast<size_t>(place)];
        const bool money = random.NextDouble() < 0.5;
        if (faller != riser) Strike(faller, money ? Kind::FinancialCrisis : Kind::Rebuild);
    }

private:
    // Nothing happens to a club that can hardly go further that way.
    void Strike(const std::string& clubId, Kind kind) const {
        const ClubEntry* club = ctx.def->TryGetClub(clubId);
        if (!club) return;
        const float amount = config.clubEventMin + (config.clubEventMax - config.clubEventMin) *
                                                       static_cast<float>(random.NextDouble());
        const float old = ctx.FormDelta(clubId);
        const float change =
            Limit({club->strength, old + (IsRise(kind) ? amount : -amount)}, config);
        if (std::abs(change - old) < 1) return;
        ctx.SetFormDelta(clubId, change);
        ctx.world->clubFortunes.push_back({clubId, kind, nextSeason});
    }
};

}  // namespace

void Apply(const WorldContext& ctx, const BalanceConfig& config, Random& random, int nextSeason) {
    const Year year{ctx, config, random, nextSeason};
    ctx.world->clubFortunes.clear();
    for (const CountryDef& country : ctx.def->countries)
        for (const LeagueDef& division : country.divisions) {
            const LeagueService::Table table = LeagueService::CombinedTable(
                ctx, SeasonService::TierStates(std::as_const(*ctx.world), &division));
            const bool played = std::any_of(table.begin(), table.end(),
                                            [](const ClubStanding& row) { return row.played > 0; });
            if (table.size() <= 3 || !played) continue;
            const std::vector<std::string> byStrength = ByStrength(ctx, table);
            year.Drift(table, byStrength);
            if (&division == &country.divisions.front() && byStrength.size() >= EventMinClubs)
                year.RollEvents(byStrength);
        }
}

// ---- In words ----

bool IsRise(Kind kind) {
    return kind == Kind::NewOwner || kind == Kind::GoldenGeneration;
}

std::string Line(Kind kind, const std::string& clubName) {
    switch (kind) {
        case Kind::NewOwner:
            return L::F(
                "Клуб {0} сменил владельца: новые хозяева обещают большие вложения в состав.",
                clubName);
        case Kind::GoldenGeneration:
            return L::F("{0}: в основу вышло сильное поколение воспитанников.", clubName);
        case Kind::FinancialCrisis:
            return L::F("{0} в финансовом кризисе: клуб продаёт лидеров.", clubName);
        case Kind::Rebuild:
            return L::F("Клуб {0} потерял лидеров и начинает перестройку состава.", clubName);
        default:
            return {};
    }
}

}  // namespace ClubFortuneService
