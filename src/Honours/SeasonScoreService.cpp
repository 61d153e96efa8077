#include "Honours/SeasonScoreService.h"

#include <algorithm>
#include <cmath>

#include "Context/LeagueIds.h"
#include "Context/WorldContext.h"
#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Data/WorldDef.h"
#include "Platform/Hash.h"
#include "Platform/Lists.h"
#include "Records/World.h"
#include "Season/LeagueService.h"
#include "Season/SuperCupFormat.h"
#include "World/SquadLayout.h"

namespace SeasonScoreService {

// ---- Positions ----

PositionProfile PositionProfile::Of(const PositionDef* position) {
    if (!position) return {};
    return {std::clamp(position->awardOutput, 0.2f, 1.0f),
            position->trustRatingOffset,
            position->defenseShare,
            position->outputRatingShift,
            position->worldRatingCorrection,
            position->awardRoleBonus,
            position->shortName.empty() ? position->id : position->shortName};
}

RoleProfiles::RoleProfiles(const std::vector<PositionDef>& positions) {
    for (const PositionDef& position : positions)
        if (!position.id.empty()) byRole.emplace(position.id, PositionProfile::Of(&position));
}

const PositionProfile& RoleProfiles::OfRole(std::string_view positionId) const {
    static const PositionProfile unknown;
    const auto found = byRole.find(positionId);
    return found == byRole.end() ? unknown : found->second;
}
const PositionProfile& RoleProfiles::OfShare(int share) const {
    return OfRole(SquadLayout::RoleOf(share));
}

// The small squads have one place for all defenders and one for both wings: who plays where follows
// from his name, in every race alike.
static std::string WorldPosition(int share, const std::string& shortName, const std::string& name) {
    if (SquadLayout::Full.Has(share) || (shortName != "CB" && shortName != "LW")) return shortName;
    const uint32_t hash = Hash::Fnv1a(name);
    if (shortName == "LW") return hash % 2 == 1 ? "RW" : "LW";
    return hash % 4 == 3 ? "RB" : hash % 4 == 2 ? "LB" : "CB";
}

// ---- Clubs ----

Trophies Trophies::Collect(const WorldState& world) {
    Trophies won;
    for (const CupState& cup : world.cups)
        if (cup.finished && !cup.winnerId.empty() && !SuperCupService::IsSuperCup(&cup))
            (cup.countryId.empty() ? won.continentalCup : won.nationalCup).insert(cup.winnerId);
    for (const CupState& cup : world.nationCups)
        if (cup.finished && !cup.winnerId.empty()) won.nationChampions.insert(cup.winnerId);
    return won;
}

float LeagueWeight(int prestige) {
    return prestige == 3 ? 1.25f : prestige == 4 ? 1.5f : prestige == 5 ? 2.0f : 1.0f;
}

static float PlaceShare(const LeagueService::Table& table, std::string_view clubId) {
    const ClubStanding* row =
        FirstOf(table, [&](const ClubStanding& one) { return one.clubId == clubId; });
    if (!row || table.size() < 2) return 0;
    return static_cast<float>(&table.back() - row) / static_cast<float>(table.size() - 1);
}
float PlaceShare(const WorldContext& world, const LeagueState* division, std::string_view clubId) {
    return division ? PlaceShare(LeagueService::SortedTable(world, *division), clubId) : 0;
}

namespace {

// What a club gives each of its players in a race.
struct ClubPart {
    std::string countryId;
    float leagueWeight = 1;
    float rating = 0;   // of a world player, before his position
    float honours = 0;  // its place and its cups
};

float WeightOf(const WorldContext& world, const std::string& clubId) {
    const CountryDef* country = world.CountryOfClub(clubId);
    return country ? LeagueWeight(country->prestige) : 1;
}

float RatingPart(const WorldContext& world, const std::string& clubId, float place,
                 const BalanceConfig& config) {
    return config.awardRatingPivot +
           (world.Strength(clubId) - config.awardWorldRatingPivotStrength) *
               config.awardWorldRatingPerStrength +
           place * config.awardWorldRatingPerPlace;
}

ClubPart PartOf(const WorldContext& world, const std::string& clubId, float place,
                const Trophies& trophies, const BalanceConfig& config) {
    ClubPart part;
    if (const CountryDef* country = world.CountryOfClub(clubId)) part.countryId = country->id;
    part.leagueWeight = WeightOf(world, clubId);
    part.rating = RatingPart(world, clubId, place, config);
    part.honours = config.awardPlaceBonus * place;
    if (place >= 1) part.honours += config.awardChampionBonus;
    if (trophies.nationalCup.contains(clubId)) part.honours += config.awardNationalCupBonus;
    if (trophies.continentalCup.contains(clubId)) part.honours += config.awardContinentalCupBonus;
    return part;
}

// ---- Scores ----

// A position that rarely scores earns more for each goal.
float OutputScore(const Season& season, float leagueWeight, float equalizing,
                  const BalanceConfig& config) {
    const float points = config.awardGoalWeight * static_cast<float>(season.goals) +
                         config.awardAssistWeight * static_cast<float>(season.assists);
    const float output =
        season.position.output <= 0 ? 1 : std::clamp(season.position.output, 0.2f, 1.0f);
    return points * leagueWeight / std::pow(output, equalizing);
}

float RatingScore(float rating, const PositionProfile& position, const BalanceConfig& config) {
    return rating > 0 ? (rating - position.ratingOffset - config.awardRatingPivot) *
                            config.awardRatingWeight
                      : 0;
}

float Score(const Season& season, const ClubPart& club, const Trophies& trophies,
            const BalanceConfig& config) {
    const bool champion =
        !season.countryId.empty() && trophies.nationChampions.contains(season.countryId);
    return OutputScore(season, club.leagueWeight, config.awardPositionEqualizing, config) +
           RatingScore(season.averageRating, season.position, config) + season.position.roleBonus +
           club.honours + (champion ? config.awardNationalTeamBonus : 0);
}

Line LineOf(const Season& season, float score) {
    return {season.name,
            season.clubId,
            season.position.shortName,
            season.isPlayer,
            0,
            season.goals,
            season.assists,
            season.averageRating,
            score,
            season.position.defense >= DefensiveShare};
}

// Scores that differ by nothing but rounding are level: goals decide, then the name. "Nearly equal"
// is no order to sort by, so that runs of such neighbours are put in order afterwards.
void Order(std::vector<Line>& lines) {
    const auto level = [](const Line& a, const Line& b) {
        constexpr float kShare = 1e-6f, kFloor = 1e-6f;
        return std::abs(a.score - b.score) <
               std::max(kShare * std::max(std::abs(a.score), std::abs(b.score)), kFloor);
    };
    std::stable_sort(lines.begin(), lines.end(),
                     [](const Line& a, const Line& b) { return a.score > b.score; });
    for (auto first = lines.begin(); first != lines.end();) {
        auto end = first + 1;
        while (end != lines.end() && level(*(end - 1), *end))
            ++end;
        std::stable_sort(first, end, [](const Line& a, const Line& b) {
            return a.goals != b.goals ? a.goals > b.goals : a.name < b.name;
        });
        first = end;
    }
}

}  // namespace

float WorldRatingClubPart(const WorldContext& world, const std::string& clubId,
                          const BalanceConfig& config) {
    return RatingPart(world, clubId, PlaceShare(world, world.DivisionOfClub(clubId), clubId),
                      config);
}
float WorldRating(float clubPart, const PositionProfile& position, const BalanceConfig& config) {
    return clubPart + position.output * config.awardWorldRatingPerRole + position.ratingOffset -
           position.outputShift + position.worldCorrection;
}

float Score(const Season& season, const WorldContext& world, const Trophies& trophies,
            const BalanceConfig& config) {
    const float place = PlaceShare(world, world.DivisionOfClub(season.clubId), season.clubId);
    return Score(season, PartOf(world, season.clubId, place, trophies, config), trophies, config);
}

// ---- Races ----

std::vector<Line> Ranking(const Race& race, const WorldContext& world, const Trophies& trophies,
                          const RoleProfiles& positions, const BalanceConfig& config) {
    std::unordered_map<std::string_view, ClubPart> clubs;
    for (const LeagueState& division : world.world->divisions) {
        if (!Contains(race.leagueIds, division.leagueId)) continue;
        const LeagueService::Table table = LeagueService::SortedTable(world, division);
        for (const std::string& clubId : division.clubIds)
            clubs.emplace(clubId,
                          PartOf(world, clubId, PlaceShare(table, clubId), trophies, config));
    }
    std::vector<Line> lines;
    for (const ScorerState& player : world.world->scorers) {
        const auto club = clubs.find(player.clubId);
        const bool tooOld = race.maxWorldAge > 0 && player.id > 0 && player.age > race.maxWorldAge;
        if (club == clubs.end() || tooOld) continue;
        // A title of his country is his wherever he plays.
        const PositionProfile& position = positions.OfShare(player.share);
        const Season season{player.name,
                            player.clubId,
                            player.nat.empty() ? club->second.countryId : player.nat,
                            race.wholeSeason ? player.SeasonGoals() : player.goals,
                            race.wholeSeason ? player.SeasonAssists() : player.assists,
                            WorldRating(club->second.rating, position, config),
                            position};
        Line& line =
            lines.emplace_back(LineOf(season, Score(season, club->second, trophies, config)));
        line.positionShort = WorldPosition(player.share, line.positionShort, player.name);
        line.playerId = player.id;
    }
    const auto heroClub = race.hero ? clubs.find(race.hero->clubId) : clubs.end();
    if (heroClub != clubs.end())
        lines.push_back(LineOf(*race.hero, Score(*race.hero, heroClub->second, trophies, config)));
    Order(lines);
    return lines;
}

std::vector<std::string> BallonDorScope(const WorldContext& world, const BalanceConfig& config) {
    std::vector<std::string> leagues;
    for (const LeagueState& division : world.world->divisions) {
        const CountryDef* country =
            SeasonService::CountryOfTopDivision(*world.def, division.leagueId);
        if (country && country->prestige >= config.ballonDorMinPrestige)
            leagues.push_back(division.leagueId);
    }
    return leagues;
}

// ---- Short races ----

float ShortRaceRating(float average, int matches, float expected, const BalanceConfig& config) {
    const float prior = config.awardShortRacePriorMatches;
    if (matches < 1 || prior <= 0) return average;
    const auto played = static_cast<float>(matches);
    return expected + (average - expected) * played / (prior + played);
}

float ShortRaceScore(const Season& season, int matches, float expected, const WorldContext& world,
                     const BalanceConfig& config) {
    const float output = OutputScore(season, WeightOf(world, season.clubId),
                                     config.awardShortRacePositionEqualizing, config);
    if (matches < 1 || season.averageRating <= 0) return output;
    const float whole = config.awardShortRaceSeasonMatches;
    const float weight = whole <= 0 ? 1 : std::min(1.0f, static_cast<float>(matches) / whole);
    return output +
           weight * RatingScore(ShortRaceRating(season.averageRating, matches, expected, config),
                                season.position, config);
}

}  // namespace SeasonScoreService
