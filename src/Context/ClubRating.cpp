#include "Context/ClubRating.h"

#include <algorithm>
#include <unordered_map>
#include <vector>

#include "Core/L.h"
#include "Data/WorldDef.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"

namespace ClubRating {

int Value(float strength) {
    return RoundToInt(strength);
}

int HalfStars(float strength) {
    static constexpr int StarEdges[] = {86, 84, 80, 75, 68, 62, 55, 49, 44};
    const int value = Value(strength);
    int stars = 10;
    for (int edge : StarEdges) {
        if (value >= edge) return stars;
        --stars;
    }
    return stars;
}

std::string Stars(float strength) {
    const int halves = HalfStars(strength);
    std::string stars;
    for (int star = 1; star <= 5; ++star)
        stars += halves >= 2 * star ? "★" : halves == 2 * star - 1 ? "½" : "☆";
    return stars;
}

std::string Tier(float strength, bool inEurope) {
    static constexpr const char* kTiers[] = {
        "клуб с самых низов", "аутсайдер",        "небольшой клуб", "скромный клуб",
        "середняк",           "крепкий середняк", "сильный клуб",   "топ чемпионата",
        "еврокубковый гранд", "мировой гранд"};
    const int tier = HalfStars(strength) - 1;
    constexpr int kContinental = 8;
    return L::T(tier == kContinental && !inEurope ? "гранд континента" : kTiers[tier]);
}

std::string Full(float strength, bool inEurope) {
    return std::to_string(Value(strength)) + " · " + Stars(strength) + " · " +
           Tier(strength, inEurope);
}

std::string Compare(float offered, float current) {
    const float difference = offered - current;
    const char* text = difference >= 12         ? "заметно сильнее твоего"
                       : difference >= LevelGap ? "сильнее твоего"
                       : difference > -LevelGap ? "примерно уровня твоего"
                       : difference > -12       ? "слабее твоего"
                                                : "заметно слабее твоего";
    return L::T(text);
}

}  // namespace ClubRating

namespace ClubRivalry {

static std::string CityKey(const ClubEntry& club) {
    const size_t last = club.id.find_last_not_of("0123456789");
    const std::string city = last == std::string::npos ? club.id : club.id.substr(0, last + 1);
    return city + "|" +
           Text::Lower(std::string_view(club.clubName).substr(0, club.clubName.find(' ')));
}

using Pairs = std::unordered_map<std::string, std::string>;

static Pairs BuildPairs(const WorldDef& world) {
    std::unordered_map<std::string, std::vector<const ClubEntry*>> cities;
    std::vector<std::string> order;
    for (const CountryDef& country : world.countries)
        for (const LeagueDef& league : country.divisions)
            for (const ClubEntry& club : league.clubs) {
                const std::string city = CityKey(club);
                auto& clubs = cities[city];
                if (clubs.empty()) order.push_back(city);
                clubs.push_back(&club);
            }
    Pairs pairs;
    for (const std::string& city : order) {
        auto& clubs = cities[city];
        if (clubs.size() < 2) continue;
        std::stable_sort(clubs.begin(), clubs.end(), [](const ClubEntry* a, const ClubEntry* b) {
            return a->strength != b->strength ? a->strength > b->strength : a->id < b->id;
        });
        pairs[clubs[0]->id] = clubs[1]->id;
        pairs[clubs[1]->id] = clubs[0]->id;
    }
    return pairs;
}

std::string DerbyRivalOf(const WorldDef& world, const std::string& clubId) {
    static uint64_t builtFor = 0;
    static Pairs pairs;
    if (builtFor != world.Serial()) {
        pairs = BuildPairs(world);
        builtFor = world.Serial();
    }
    const auto found = pairs.find(clubId);
    return found == pairs.end() ? std::string() : found->second;
}

}  // namespace ClubRivalry
