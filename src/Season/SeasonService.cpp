#include "Season/SeasonService.h"

#include <algorithm>

#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Data/NamePackService.h"
#include "Data/WorldDef.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Records/World.h"
#include "Season/LeagueService.h"
#include "Season/PlayoffService.h"

namespace SeasonService {

using Ids = std::vector<std::string>;

// ---- Creating divisions ----

static LeagueState Prepared(LeagueState state, const LeagueDef& league) {
    const int stages = league.stagesPerSeason;
    state.stageSplitRound = stages >= 2 ? LeagueService::RoundsPerSeason(state) / stages : 0;
    return state;
}

std::vector<LeagueState> CreateTier(const LeagueDef& league, const Ids& clubIds, int zoneCount,
                                    int circles) {
    const auto zones = static_cast<size_t>(std::max(1, zoneCount));
    std::vector<Ids> dealt(zones);
    for (size_t i = 0; i < clubIds.size(); ++i) {
        const size_t place = i % zones;
        dealt[i / zones % 2 == 0 ? place : zones - 1 - place].push_back(clubIds[i]);
    }
    std::vector<LeagueState> states;
    for (size_t zone = 0; zone < zones; ++zone) {
        const std::string id = ZoneId(league.id, static_cast<int>(zone), zoneCount);
        states.push_back(Prepared(LeagueService::CreateLeague(id, dealt[zone], circles), league));
    }
    return states;
}

std::vector<LeagueState> CreateTier(const LeagueDef& league, const Ids& clubIds) {
    return CreateTier(league, clubIds, league.zoneCount, league.circlesPerSeason);
}

static void Append(WorldState& world, std::vector<LeagueState> tier) {
    for (LeagueState& state : tier)
        world.divisions.push_back(std::move(state));
}

WorldState CreateWorld(const WorldDef& definition) {
    WorldState world;
    for (const CountryDef& country : definition.countries) {
        for (const LeagueDef& league : country.divisions) {
            Ids clubs;
            for (const auto& club : league.clubs)
                clubs.push_back(club.id);
            Append(world, CreateTier(league, clubs));
        }
    }
    for (LeagueState& division : world.divisions)
        LeagueService::PairEverybody(division, division.clubIds);
    return world;
}

// ---- Finding divisions ----

template <class World, class State>
static std::vector<State*> FindTier(World& world, const LeagueDef* league) {
    std::vector<State*> states;
    if (!league) return states;
    for (int zone = 0; zone < std::max(1, league->zoneCount); ++zone) {
        const std::string id = ZoneId(league->id, zone, league->zoneCount);
        for (State& state : world.divisions)
            if (state.leagueId == id) {
                states.push_back(&state);
                break;
            }
    }
    // A tier whose number of zones has changed since the world was made.
    if (states.empty())
        for (State& state : world.divisions)
            if (BaseLeagueId(state.leagueId) == league->id) states.push_back(&state);
    return states;
}

std::vector<LeagueState*> TierStates(WorldState& world, const LeagueDef* league) {
    return FindTier<WorldState, LeagueState>(world, league);
}
std::vector<const LeagueState*> TierStates(const WorldState& world, const LeagueDef* league) {
    return FindTier<const WorldState, const LeagueState>(world, league);
}

int ExpectedDivisionCount(const WorldDef& definition) {
    int count = 0;
    for (const CountryDef& country : definition.countries)
        for (const LeagueDef& league : country.divisions)
            count += std::max(1, league.zoneCount);
    return count;
}

bool WorldMatchesDef(const WorldState* world, const WorldDef* definition) {
    if (!world || !definition) return false;
    for (const CountryDef& country : definition->countries)
        for (const LeagueDef& league : country.divisions)
            if (TierStates(*world, &league).empty()) return false;
    for (const LeagueState& division : world->divisions) {
        if (!definition->FindLeague(BaseLeagueId(division.leagueId))) return false;
        for (const std::string& club : division.clubIds)
            if (!definition->TryGetClub(club)) return false;
    }
    return true;
}

// ---- Seasons in stages ----

std::string StageName(int stage) {
    return L::T(stage < 2 ? "Апертуру" : "Клаусуру");
}

static bool StageIsOver(const LeagueState* state) {
    const int closed = static_cast<int>(state->stageChampionIds.size());
    return state->stageSplitRound >= 1 && state->round >= state->stageSplitRound * (closed + 1);
}

// The last stage's table stays as it is: everybody reads the season's outcome from it.
static void CloseStage(LeagueState& state, const std::string& championId) {
    state.stageChampionIds.push_back(championId);
    if (LeagueService::SeasonOver(state)) return;
    state.previousStage.insert(state.previousStage.end(), state.standings.begin(),
                               state.standings.end());
    state.standings.clear();
    for (const std::string& club : state.clubIds)
        LeagueService::FindStanding(state, club);
}

static std::string StageNews(const WorldContext& ctx, const LeagueDef& league,
                             const std::vector<std::string>& champions,
                             const std::string& heroClubId, bool titleKnown) {
    const std::string name = NamePackService::Resolve(league.id, league.displayName);
    const std::string stage = StageName(static_cast<int>(champions.size()));
    if (champions.back() == heroClubId && titleKnown)
        return L::F("{0}: вы доиграли {1}.", name, stage);
    if (champions.back() == heroClubId)
        return L::F("{0}: титул наш! Мы выиграли {1}.", name, stage);
    return L::F("{0}: {1} выигрывает {2}.", name, ctx.ClubName(champions.back()), stage);
}

ReportLines CloseFinishedStages(const WorldContext& ctx, const std::string& heroClubId,
                                bool titleKnown) {
    ReportLines news;
    for (const CountryDef& country : ctx.def->countries) {
        for (const LeagueDef& league : country.divisions) {
            if (league.stagesPerSeason <= 1) continue;
            const auto tier = TierStates(*ctx.world, &league);
            if (tier.empty() || !std::all_of(tier.begin(), tier.end(), StageIsOver)) continue;
            const auto table = LeagueService::CombinedStageTable(ctx, {tier.begin(), tier.end()});
            if (table.empty()) continue;
            for (LeagueState* state : tier)
                CloseStage(*state, table[0].clubId);
            if (CountryOwns(&country, heroClubId, ctx))
                Tell(news, LineKind::Week,
                     StageNews(ctx, league, tier[0]->stageChampionIds, heroClubId, titleKnown),
                     table[0].clubId == heroClubId ? LineTone::Good : LineTone::Plain);
        }
    }
    return news;
}

bool SeasonOver(const WorldState& world) {
    return std::all_of(world.divisions.begin(), world.divisions.end(), LeagueService::SeasonOver);
}

// ---- The end of a season ----

bool CountryOwns(const CountryDef* country, const std::string& clubId, const WorldContext& ctx) {
    if (!country || clubId.empty()) return false;
    const CountryDef* home = ctx.CountryOfClub(clubId);
    return home && home->id == country->id;
}

namespace {

// A tier's clubs while they change places.
struct TierPlan {
    const LeagueDef* league;
    Ids clubs;
    int zoneCount, circles;

    void Replace(const std::string& out, const std::string& in) {
        std::erase(clubs, out);
        clubs.push_back(in);
    }
};

// Neighbouring tiers exchange clubs.
struct Exchange {
    const WorldContext& ctx;
    const RollOverInput& input;
    const BalanceConfig& config;
    Random& random;
    Ids promoted = {}, relegated = {};
    ReportLines playoffs = {};

    void At(const CountryDef& country, int boundary, TierPlan& upper, TierPlan& lower) {
        const LeagueService::Table upperTable = TableOf(upper), lowerTable = TableOf(lower);
        if (upperTable.empty() || lowerTable.empty()) return;
        const Movers movers = MoversAt(country, boundary, upperTable, lowerTable);
        for (size_t i = 0; i < std::min(movers.down.size(), movers.up.size()); ++i) {
            const std::string &down = movers.down[i], &up = movers.up[i];
            // In a small middle tier a club could go up and down at once: it moves only once.
            if (down == up || HasMoved(down) || HasMoved(up)) continue;
            upper.Replace(down, up);
            lower.Replace(up, down);
            promoted.push_back(up);
            relegated.push_back(down);
        }
    }

private:
    struct Movers {
        Ids down, up;
    };

    bool HasMoved(const std::string& club) const {
        return Contains(promoted, club) || Contains(relegated, club);
    }
    LeagueService::Table TableOf(const TierPlan& plan) const {
        const auto states = TierStates(*ctx.world, plan.league);
        return LeagueService::CombinedTable(ctx, {states.begin(), states.end()});
    }

    // The last of the upper tier and the first of the lower one, then who comes by a play-off.
    Movers MoversAt(const CountryDef& country, int boundary, const LeagueService::Table& upper,
                    const LeagueService::Table& lower) {
        const bool real = input.season >= ctx.world->realPlayoffsFromSeason;
        const bool playoff = PlayoffService::HappensAt(&country, boundary, real) &&
                             (boundary < 1 || input.season >= ctx.world->lowerPlayoffsFromSeason);
        const int places = playoff ? PlayoffService::AutomaticPromotions(&country, boundary, real)
                                   : country.swapSlots;
        Movers movers;
        for (size_t i = 0; i < upper.size() && static_cast<int>(i) < country.swapSlots; ++i)
            movers.down.push_back(upper[upper.size() - 1 - i].clubId);
        for (size_t i = 0; i < lower.size() && static_cast<int>(i) < places; ++i)
            movers.up.push_back(lower[i].clubId);
        if (!playoff) return movers;

        const PlayoffService::Outcome outcome = Playoff(country, boundary, real, upper, lower);
        if (!outcome.promotedId.empty() && !Contains(movers.up, outcome.promotedId))
            movers.up.push_back(outcome.promotedId);
        if (!outcome.relegatedId.empty() && !Contains(movers.down, outcome.relegatedId))
            movers.down.push_back(outcome.relegatedId);
        if (outcome.Happened() && CountryOwns(&country, input.heroClubId, ctx))
            Tell(playoffs, LineKind::Week, PlayoffLine(ctx, country, outcome));
        return movers;
    }

    PlayoffService::Outcome Playoff(const CountryDef& country, int boundary, bool real,
                                    const LeagueService::Table& upper,
                                    const LeagueService::Table& lower) {
        const PlayoffService::Outcome* hero = input.heroPlayoff;
        if (hero && hero->Happened() && hero->boundary == boundary &&
            CountryOwns(&country, input.heroClubId, ctx))
            return *hero;
        return PlayoffService::Resolve(country, boundary, real, upper, lower, ctx, config, random);
    }
};

}  // namespace

// What each tier of the country holds now; a tier whose size differs from its definition keeps the
// shape that it has.
static std::vector<TierPlan> PlanTiers(const WorldContext& ctx, const CountryDef& country) {
    std::vector<TierPlan> plans;
    for (const LeagueDef& league : country.divisions) {
        const auto states = TierStates(*ctx.world, &league);
        TierPlan plan{&league, {}, league.zoneCount, league.circlesPerSeason};
        for (const LeagueState* state : states)
            plan.clubs.insert(plan.clubs.end(), state->clubIds.begin(), state->clubIds.end());
        if (!states.empty() && !league.clubs.empty() && plan.clubs.size() != league.clubs.size()) {
            plan.zoneCount = static_cast<int>(states.size());
            plan.circles = states[0]->circles;
        }
        plans.push_back(std::move(plan));
    }
    return plans;
}

ClubMove MoveBetween(std::string_view leagueBefore, std::string_view leagueAfter) {
    const int before = Tier(leagueBefore), after = Tier(leagueAfter);
    if (before == after || before == 0 || after == 0) return ClubMove::Stayed;
    return after < before ? ClubMove::Promoted : ClubMove::Relegated;
}

static ClubMove MoveOf(const std::string& club, const Exchange& exchange) {
    if (Contains(exchange.promoted, club)) return ClubMove::Promoted;
    return Contains(exchange.relegated, club) ? ClubMove::Relegated : ClubMove::Stayed;
}

RollOverResult RollOver(const WorldContext& ctx, const RollOverInput& input,
                        const BalanceConfig& config, Random& random) {
    Exchange exchange{ctx, input, config, random};
    std::vector<std::vector<TierPlan>> countries;
    for (const CountryDef& country : ctx.def->countries) {
        std::vector<TierPlan> tiers = PlanTiers(ctx, country);
        for (size_t boundary = 0; boundary + 1 < tiers.size(); ++boundary)
            exchange.At(country, static_cast<int>(boundary), tiers[boundary], tiers[boundary + 1]);
        countries.push_back(std::move(tiers));
    }
    for (const std::string& club : exchange.promoted)
        ctx.AddFormDelta(club, input.strengthShift, input.strengthLimit);
    for (const std::string& club : exchange.relegated)
        ctx.AddFormDelta(club, -input.strengthShift, input.strengthLimit);

    ctx.world->divisions.clear();
    for (std::vector<TierPlan>& tiers : countries) {
        for (TierPlan& tier : tiers) {
            const Ids clubs = ctx.StrongestFirst(std::move(tier.clubs));
            Append(*ctx.world, CreateTier(*tier.league, clubs, tier.zoneCount, tier.circles));
        }
    }
    for (LeagueState& division : ctx.world->divisions)
        LeagueService::DrawFixtures(division, random);
    return {MoveOf(input.heroClubId, exchange), std::move(exchange.playoffs)};
}

std::string PlayoffLine(const WorldContext& ctx, const CountryDef& country,
                        const PlayoffService::Outcome& outcome) {
    const LeagueDef* upper = country.Division(outcome.boundary);
    const std::string place =
        upper ? ctx.DivisionName(upper->id) : WorldContext::CountryName(&country);
    const std::string stage = PlayoffService::StageLabel(outcome.decider.stage);
    const std::string &home = outcome.decider.homeId, &away = outcome.decider.awayId;
    if (home == away) return {};  // of the hero's own play-off he knows how it ended
    const std::string& winner = outcome.promotedId.empty() ? home : outcome.promotedId;
    const std::string& loser = winner == home ? away : home;
    return L::F(outcome.promotedId.empty()
                    ? "{0}, {1}: клуб «{2}» отстоял место против клуба «{3}»."
                    : "{0}, {1}: клуб «{2}» обыграл клуб «{3}» и поднялся.",
                place, stage, ctx.ClubName(winner), ctx.ClubName(loser));
}

}  // namespace SeasonService
