// Who was best: a season, a month or a tournament as one number, and the races that it decides. The
// matches of the world's players are not rated one by one: their rating is estimated from their
// club, its place and their position.
#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <vector>

struct BalanceConfig;
struct LeagueState;
struct PositionDef;
struct WorldContext;
struct WorldState;

namespace SeasonScoreService {

constexpr float DefensiveShare = 0.45f;  // from here on a position counts as a defender's

// How a position is judged.
struct PositionProfile {
    float output = 1;  // the lower, the more a goal is worth
    float ratingOffset = 0, defense = 0, outputShift = 0, worldCorrection = 0, roleBonus = 0;
    std::string shortName = "—";

    static PositionProfile Of(const PositionDef* position);
};

class RoleProfiles {
public:
    explicit RoleProfiles(const std::vector<PositionDef>& positions);
    // An unknown position is judged by nothing but its figures.
    const PositionProfile& OfRole(std::string_view positionId) const;
    const PositionProfile& OfShare(int share) const;  // of a place in the squad

private:
    std::unordered_map<std::string_view, PositionProfile> byRole;  // the ids are the definitions'
};

// What somebody did.
struct Season {
    std::string name, clubId;
    std::string countryId;  // whose national team's title counts for him
    int goals = 0, assists = 0;
    float averageRating = 0;  // 0 for none
    PositionProfile position;
    bool isPlayer = false;  // the hero
};

// One ranked player of a race.
struct Line {
    std::string name, clubId, positionShort;
    bool isPlayer = false;  // the hero
    int playerId = 0;       // of a world player
    int goals = 0, assists = 0;
    float rating = 0, score = 0;
    bool defensive = false;
};

struct Trophies {
    std::unordered_set<std::string> nationalCup, continentalCup;  // clubs
    std::unordered_set<std::string> nationChampions;              // countries

    static Trophies Collect(const WorldState& world);
};

float LeagueWeight(int prestige);  // of a country's football
float PlaceShare(const WorldContext& world, const LeagueState* division,
                 std::string_view clubId);  // 1 for the leader
// What a world player's matches are rated, likely: his club's part is the same for all its players.
float WorldRatingClubPart(const WorldContext& world, const std::string& clubId,
                          const BalanceConfig& config);
float WorldRating(float clubPart, const PositionProfile& position, const BalanceConfig& config);

// ---- A whole season ----
float Score(const Season& season, const WorldContext& world, const Trophies& trophies,
            const BalanceConfig& config);

struct Race {
    std::vector<std::string> leagueIds;
    const Season* hero = nullptr;  // none while he may not win
    int maxWorldAge = 0;           // 0 for any
    bool wholeSeason = false;      // wherever they played it, not only in their present league
};
// The best first.
std::vector<Line> Ranking(const Race& race, const WorldContext& world, const Trophies& trophies,
                          const RoleProfiles& positions, const BalanceConfig& config);
// The top divisions of the countries that the whole world watches.
std::vector<std::string> BallonDorScope(const WorldContext& world, const BalanceConfig& config);

// ---- A month or a tournament ----
// Few matches say little: the rating is drawn towards the expected one.
float ShortRaceRating(float average, int matches, float expected, const BalanceConfig& config);
float ShortRaceScore(const Season& season, int matches, float expected, const WorldContext& world,
                     const BalanceConfig& config);

// ---- The team of the season ----
std::vector<Line> TeamOfSeason(const std::vector<Line>& race);
const Line* BestDefender(const std::vector<Line>& race);  // or none

}  // namespace SeasonScoreService
