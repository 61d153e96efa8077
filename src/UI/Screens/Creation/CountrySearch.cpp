#include "UI/Screens/Creation/CountrySearch.h"

#include <algorithm>

#include "Context/WorldContext.h"
#include "Core/Localization.h"
#include "Data/WorldDef.h"
#include "Platform/Text.h"

using CountrySearch::Countries;

std::string CountrySearch::LabelOf(const CountryDef& country) {
    const std::string name = WorldContext::CountryName(&country);
    return name.empty() ? country.id : name;
}

// What some call a country beside its name: typed, and not shown.
static std::string_view OtherNames(std::string_view countryId) {
    static constexpr std::pair<std::string_view, std::string_view> kNames[] = {
        {"ned", "Holland Голландия Holanda Hollande Hollandia Голландія"},
        {"cze", "Czechia"},
        {"eng", "Great Britain United Kingdom Великобритания"},
        {"sco", "Great Britain United Kingdom Великобритания"},
        {"usa", "USA America Америка"},
        {"uae", "Emirates Эмираты"},
        {"kor", "Korea Republic Южная Корея"},
        {"rsa", "Южная Африка"},
        {"civ", "Côte d'Ivoire Берег Слоновой Кости"}};
    for (const auto& [id, names] : kNames)
        if (id == countryId) return names;
    return {};
}

static bool Matches(const CountryDef& country, std::string_view query) {
    const auto holds = [&](std::string_view name) {
        return Text::ContainsIgnoreCaseAndAccents(name, query);
    };
    if (Text::EqualsIgnoreCase(country.id, query) || holds(CountrySearch::LabelOf(country)) ||
        holds(OtherNames(country.id)))
        return true;
    const auto languages = Localization::Languages();
    return std::any_of(languages.begin(), languages.end(), [&](const LanguageInfo& language) {
        return holds(Localization::TIn(language.Id, country.displayName));
    });
}

Countries CountrySearch::Matching(const Countries& countries, std::string_view query) {
    const std::string_view wanted = Text::Trim(query);
    Countries found;
    std::copy_if(countries.begin(), countries.end(), std::back_inserter(found),
                 [&](const CountryDef* country) { return Matches(*country, wanted); });
    return found;
}

static int SharedLetters(std::string_view name, std::string_view query) {
    int shared = 0;
    while (!name.empty() && !query.empty() &&
           Text::Lower(Text::TakeCharacter(name)) == Text::Lower(Text::TakeCharacter(query)))
        ++shared;
    return shared;
}

Countries CountrySearch::Nearest(const Countries& countries, std::string_view query, int most) {
    const std::string_view wanted = Text::Trim(query);
    const int enough = static_cast<int>(Text::Length(wanted) + 2) / 3;  // "Ireland" is no Iran
    std::vector<std::pair<int, const CountryDef*>> scored;
    for (const CountryDef* country : countries) {
        const int shared = std::max(SharedLetters(LabelOf(*country), wanted),
                                    SharedLetters(country->displayName, wanted));
        if (shared >= enough) scored.emplace_back(shared, country);
    }
    std::stable_sort(scored.begin(), scored.end(),
                     [](const auto& a, const auto& b) { return a.first > b.first; });
    Countries nearest;
    for (const auto& [shared, country] : scored)
        if (static_cast<int>(nearest.size()) < most) nearest.push_back(country);
    return nearest;
}
