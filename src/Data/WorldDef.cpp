#include "Data/WorldDef.h"

#include <algorithm>
#include <unordered_set>

#include "Core/L.h"
#include "Platform/Random.h"

template <class Items>
static int FindIndex(const Items& items, std::string_view id) {
    for (size_t i = 0; i < items.size(); ++i)
        if (items[i].id == id) return static_cast<int>(i);
    return -1;
}

ClubIdentity ClubEntry::Look(int figureCount) const {
    ClubIdentity look = ClubIdentity::Derive(id, figureCount);
    if (!authored) return look;
    look.shape = shape;
    look.pattern = pattern;
    look.primary = primaryColor;
    look.secondary = secondaryColor;
    if (figure >= 0) look.figure = figure;
    return look;
}

int LeagueDef::FindClubIndex(std::string_view clubId) const {
    return FindIndex(clubs, clubId);
}

const LeagueDef* CountryDef::Division(int tier) const {
    return tier >= 0 && tier < Count() ? &divisions[static_cast<size_t>(tier)] : nullptr;
}
int CountryDef::TierOfLeague(std::string_view leagueId) const {
    return FindIndex(divisions, leagueId);
}
int CountryDef::TierOfClub(std::string_view clubId) const {
    for (int tier = 0; tier < Count(); ++tier)
        if (Division(tier)->FindClubIndex(clubId) >= 0) return tier;
    return -1;
}

// ---- Look-ups ----

uint64_t WorldIndex::NextSerial() {
    static uint64_t last = 0;
    return ++last;
}

// The looks of one division, no two alike.
static void SpreadLooks(const std::vector<ClubEntry>& clubs, int figureCount,
                        std::unordered_map<std::string, ClubIdentity>& into) {
    constexpr int kAttempts = 200;
    std::vector<const ClubEntry*> sorted;
    for (const ClubEntry& club : clubs)
        sorted.push_back(&club);
    std::stable_sort(sorted.begin(), sorted.end(),
                     [](const ClubEntry* a, const ClubEntry* b) { return a->id < b->id; });
    std::unordered_set<int> used;
    for (const ClubEntry* club : sorted)
        if (club->authored)
            used.insert(ClubIdentity::VisibleKey(into[club->id] = club->Look(figureCount)));
    for (const ClubEntry* club : sorted) {
        if (club->authored) continue;
        ClubIdentity look = ClubIdentity::Derive(club->id, figureCount);
        for (int attempt = 1; attempt <= kAttempts && used.contains(ClubIdentity::VisibleKey(look));
             ++attempt)
            look = ClubIdentity::Vary(look, attempt);
        used.insert(ClubIdentity::VisibleKey(look));
        into[club->id] = look;
    }
}

static void AddCountry(WorldIndex& index, const CountryDef& country, int figures) {
    index.countries[country.id] = &country;
    ClubEntry team = country.kit;
    team.id = country.id;
    index.crests[country.id] = team.Look(figures);
    for (const LeagueDef& league : country.divisions) {
        index.leagues[league.id] = &league;
        index.countryOfLeague[league.id] = &country;
        for (const ClubEntry& club : league.clubs) {
            index.clubs[club.id] = &club;
            index.countryOfClub[club.id] = &country;
        }
        SpreadLooks(league.clubs, figures, index.crests);
    }
    for (const ClubEntry& club : country.reserveClubs)
        if (index.clubs.try_emplace(club.id, &club).second) index.countryOfClub[club.id] = &country;
    if (country.HasLeagues()) SpreadLooks(country.reserveClubs, figures, index.crests);
}

const WorldIndex& WorldDef::Index() const {
    if (!index->built) {
        for (const CountryDef& country : countries)
            AddCountry(*index, country, crestFigures.Count());
        index->built = true;
    }
    return *index;
}

template <class Map>
static auto Find(const Map& map, std::string_view id) -> typename Map::mapped_type {
    const auto found = id.empty() ? map.end() : map.find(id);
    return found == map.end() ? nullptr : found->second;
}

const CountryDef* WorldDef::Country(int number) const {
    return number >= 0 && number < CountryCount() ? &countries[static_cast<size_t>(number)]
                                                  : nullptr;
}

const CountryDef* WorldDef::FindCountry(std::string_view id) const {
    return Find(Index().countries, id);
}
const LeagueDef* WorldDef::FindLeague(std::string_view id) const {
    return Find(Index().leagues, id);
}
const CountryDef* WorldDef::CountryOfLeague(std::string_view id) const {
    return Find(Index().countryOfLeague, id);
}
const CountryDef* WorldDef::CountryOfClub(std::string_view id) const {
    return Find(Index().countryOfClub, id);
}
const ClubEntry* WorldDef::TryGetClub(std::string_view id) const {
    return Find(Index().clubs, id);
}

const ClubEntry& WorldDef::GetClub(std::string_view id) const {
    static const ClubEntry none;
    const ClubEntry* club = TryGetClub(id);
    return club ? *club : none;
}

ClubIdentity WorldDef::CrestOf(const std::string& clubId) const {
    const auto found = Index().crests.find(clubId);
    if (found != Index().crests.end()) return found->second;
    return ClubIdentity::Derive(clubId, crestFigures.Count());
}

// ---- The rest ----

NationalOpponent NationalTeamDef::RandomOpponent(Random& random) const {
    return opponents.empty() ? NationalOpponent{"Соперник", strength} : random.OneOf(opponents);
}

static size_t Row(Confederation confederation) {
    const auto index = static_cast<size_t>(confederation);
    return index < 5 ? index : 5;
}

std::string Confederations::Name(Confederation confederation) {
    static constexpr const char* kNames[] = {"УЕФА", "КОНМЕБОЛ", "КОНКАКАФ", "КАФ", "АФК", "ОФК"};
    return L::T(kNames[Row(confederation)]);
}

std::string Confederations::Region(Confederation confederation) {
    static constexpr const char* kRegions[] = {"Европа", "Южная Америка", "Северная Америка",
                                               "Африка", "Азия",          "Океания"};
    return L::T(kRegions[Row(confederation)]);
}

const DisciplineRules& DisciplineRules::For(const CountryDef* country) {
    static constexpr DisciplineRules kNoCountry;
    return country ? country->discipline : kNoCountry;
}
