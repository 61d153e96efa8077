// What a league table means: its zones, a club's recent form, and the stage of a split season.
#pragma once

#include <string>
#include <unordered_map>
#include <vector>

struct CountryDef;
struct LeagueState;
struct WorldContext;

namespace StandingsService {

enum class Zone {
    None,
    Champion,
    Europe,
    EuropeSecond,
    EuropeThird,
    Promotion,
    Relegation,
    PromotionPlayoff,
    RelegationPlayoff,
};
enum class Result { Win, Draw, Loss };
constexpr int FormLength = 5;

// The zone of each club that has one; `tier` counts from the top.
std::unordered_map<std::string, Zone> Zones(const WorldContext& ctx, const CountryDef* country,
                                            const std::vector<const LeagueState*>& divisions,
                                            int tier, bool real = false);
Zone EuropeZone(int cupTier);
std::string ZoneLabel(Zone zone, const CountryDef* country);
std::string CupName(const CountryDef* country, int cupTier);
std::vector<Result> Form(const LeagueState* division, const std::string& clubId, int length);

struct Stage {
    int stage = 0, count = 0;
    explicit operator bool() const { return count > 0; }
    std::string Name() const;  // in capitals
};
Stage StageInfo(const LeagueState* division);  // empty for a season in one piece

}  // namespace StandingsService
