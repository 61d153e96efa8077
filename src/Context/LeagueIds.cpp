#include "Context/LeagueIds.h"

#include <charconv>

#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Data/WorldDef.h"

namespace SeasonService {

int Year(int season) {
    return SeasonDate::StartYear(season);
}

std::string SeasonLabel(int season) {
    const int year = Year(season), next = (year + 1) % 100;
    return std::to_string(year) + (next < 10 ? "/0" : "/") + std::to_string(next);
}

// ---- Zones ----

std::string ZoneId(const std::string& divisionId, int zone, int zoneCount) {
    return zoneCount < 2 ? divisionId : divisionId + "_z" + std::to_string(zone + 1);
}

// Where the zone's suffix starts and its number; npos for a plain league.
static size_t FindZone(std::string_view leagueId, int& number) {
    const size_t at = leagueId.rfind("_z");
    if (at == leagueId.npos) return at;
    const char *first = leagueId.data() + at + 2, *last = leagueId.data() + leagueId.size();
    const auto [end, error] = std::from_chars(first, last, number);
    return error == std::errc() && end == last ? at : leagueId.npos;
}

std::string ZoneSuffix(std::string_view leagueId) {
    int number = 0;
    if (FindZone(leagueId, number) == leagueId.npos) return {};
    return ", " + L::F("группа {0}", number);
}

std::string BaseLeagueId(std::string_view leagueId) {
    int number = 0;
    return std::string(leagueId.substr(0, FindZone(leagueId, number)));
}

// ---- Tiers: "league_eng_top", "league_eng_d2" ----

int Tier(std::string_view leagueId) {
    const std::string base = BaseLeagueId(leagueId);
    if (base.empty()) return 0;
    const size_t at = base.rfind("_d");
    int tier = 1;
    if (at != base.npos) std::from_chars(base.data() + at + 2, base.data() + base.size(), tier);
    return tier;
}

std::string LowerLeagueId(std::string_view leagueId) {
    const std::string base = BaseLeagueId(leagueId);
    const int tier = Tier(base);
    const size_t at = base.rfind(tier == 1 ? "_top" : "_d");
    if (tier == 0 || at == base.npos) return {};
    return base.substr(0, at) + "_d" + std::to_string(tier + 1);
}

const CountryDef* CountryOfTopDivision(const WorldDef& world, std::string_view leagueId) {
    const std::string base = BaseLeagueId(leagueId);
    const CountryDef* country = world.CountryOfLeague(base);
    return country && country->TierOfLeague(base) == 0 ? country : nullptr;
}

}  // namespace SeasonService
