#include "Deals/AgentBriefService.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/WorldDef.h"
#include "Deals/OfferWage.h"
#include "Deals/Suitors.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Records/Career.h"
#include "Season/QualificationService.h"

namespace AgentBriefService {

using enum AgentBriefWhere;

// ---- Where ----

// A country that isn't known keeps nobody out.
static bool AllowsBy(const HeroMarket& hero, const std::string& clubId, const AgentBrief& brief) {
    const CountryDef* country = hero.world.CountryOfClub(clubId);
    if (!country) return true;
    const auto is = [&](const std::string& id) { return id.empty() || country->id == id; };
    switch (brief.where) {
        case Home:
            return is(hero.career.countryId);
        case Current: {
            const CountryDef* current = hero.world.CountryOfClub(hero.career.clubId);
            return !current || current == country;
        }
        case Country:
            return !hero.world.def->FindCountry(brief.countryId) || is(brief.countryId);
        case Confederation:
            return country->confederation == brief.confederation;
        case Any:
            break;
    }
    return true;
}

bool Filters(const CareerState& career) {
    return career.agent && career.agentBrief.where != Any;
}
bool Allows(const HeroMarket& hero, const std::string& clubId) {
    return !hero.career.agent || AllowsBy(hero, clubId, hero.career.agentBrief);
}

// ---- What matters ----

static double Score(const HeroMarket& hero, const std::string& clubId) {
    switch (hero.career.agentBrief.priority) {
        case AgentBriefPriority::Wage:
            return static_cast<double>(TransferService::WageEstimate(hero, clubId));
        case AgentBriefPriority::Minutes:
            return static_cast<int>(TransferService::OutlookAt(hero, clubId));
        case AgentBriefPriority::Stronger:
            return static_cast<double>(hero.world.Strength(clubId));
        case AgentBriefPriority::Euro:
            return QualificationService::SlotOf(*hero.world.world, clubId) != nullptr;
        case AgentBriefPriority::None:
            break;
    }
    return 0;
}

std::string Pick(const HeroMarket& hero, const std::vector<std::string>& clubIds, Random& random) {
    if (clubIds.empty()) return {};
    if (clubIds.size() == 1) return clubIds.front();
    const std::string& first = random.OneOf(clubIds);
    if (!hero.career.agent || hero.career.agentBrief.priority == AgentBriefPriority::None)
        return first;
    const std::string& second = random.OneOf(clubIds);
    return Score(hero, second) > Score(hero, first) ? second : first;
}

// ---- The choices ----

static const char* ConfederationName(enum Confederation confederation) {
    static constexpr const char* kNames[] = {"Европа", "Южная Америка", "Северная Америка",
                                             "Африка", "Азия",          "Океания"};
    return kNames[static_cast<size_t>(confederation)];
}

// The strongest countries besides those that have an option of their own.
static std::vector<const CountryDef*> TopCountries(const WorldDef& world, const CountryDef* home,
                                                   const CountryDef* current) {
    constexpr size_t kCountries = 5;
    std::vector<const CountryDef*> countries;
    for (const CountryDef& country : world.countries)
        if (&country != home && &country != current && country.HasLeagues())
            countries.push_back(&country);
    std::stable_sort(countries.begin(), countries.end(), [](const auto* one, const auto* other) {
        return one->prestige != other->prestige ? one->prestige > other->prestige
                                                : one->accessRank < other->accessRank;
    });
    countries.resize(std::min(countries.size(), kCountries));
    return countries;
}

std::vector<WhereOption> WhereOptions(const WorldContext& world, const CareerState& career) {
    std::vector<WhereOption> options = {{.title = L::T("Без разницы")}};
    const CountryDef* home = world.def->FindCountry(career.countryId);
    const CountryDef* current = world.CountryOfClub(career.clubId);
    const auto name = [](const CountryDef* country) { return WorldContext::CountryName(country); };
    if (home) options.push_back({.where = Home, .title = L::F("Родина · {0}", name(home))});
    if (current && current != home)
        options.push_back({.where = Current, .title = L::F("Здесь · {0}", name(current))});
    for (const CountryDef* country : TopCountries(*world.def, home, current))
        options.push_back({.where = Country, .countryId = country->id, .title = name(country)});
    std::vector<enum Confederation> known;
    for (const CountryDef& country : world.def->countries) {
        if (Contains(known, country.confederation)) continue;
        known.push_back(country.confederation);
        options.push_back({.where = Confederation,
                           .confederation = country.confederation,
                           .title = L::T(ConfederationName(country.confederation))});
    }
    return options;
}

bool IsChosen(const AgentBrief& brief, const WhereOption& option) {
    return brief.where == option.where &&
           (option.where != Confederation || brief.confederation == option.confederation) &&
           (option.where != Country || brief.countryId == option.countryId);
}

std::vector<int> Fitting(const HeroMarket& hero, const std::vector<WhereOption>& options) {
    const TransferService::Suitors open =
        TransferService::Candidates(hero, [&](const TransferService::Suitor& suitor) {
            return TransferService::ClubOpenToPlayer(hero, suitor.clubId);
        });
    std::vector<int> counts;
    for (const WhereOption& option : options) {
        const AgentBrief brief{option.where, option.countryId, option.confederation};
        const auto fits = [&](const auto& club) { return AllowsBy(hero, club.clubId, brief); };
        counts.push_back(option.where == Any
                             ? 0
                             : static_cast<int>(std::count_if(open.begin(), open.end(), fits)));
    }
    return counts;
}

std::string PriorityName(AgentBriefPriority priority) {
    static constexpr const char* kNames[] = {"Не важно", "Зарплата", "Игровое время",
                                             "Клуб сильнее", "Еврокубки"};
    return L::T(kNames[static_cast<size_t>(priority)]);
}

}  // namespace AgentBriefService
