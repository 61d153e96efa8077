#include "Season/ContinentalCups.h"

#include <map>

#include "Core/L.h"

namespace QualificationService {

const std::vector<CupDef>& Cups() {
    using enum Confederation;
    static const std::vector<CupDef> cups = {
        {"cup_champions", "Лига чемпионов", Uefa, 0, 0, 36},
        {"cup_league", "Лига Европы", Uefa, 1, 0, 36},
        {"cup_conference", "Лига конференций", Uefa, 2, 0, 36},
        {"cup_south_champions", "Южный кубок чемпионов", Conmebol, 0, 4, 32},
        {"cup_south_league", "Южная лига", Conmebol, 1, 4, 32},
        {"cup_north_champions", "Северный кубок чемпионов", Concacaf, 0, 1, 16},
        {"cup_africa_champions", "Африканский кубок чемпионов", Caf, 0, 4, 16},
        {"cup_africa_league", "Африканская лига", Caf, 1, 4, 16},
        {"cup_asia_elite", "Азиатская элитная лига", Afc, 0, 0, 24},
        {"cup_asia_league", "Азиатская лига", Afc, 1, 4, 32},
        {"cup_asia_challenge", "Азиатский кубок вызова", Afc, 2, 4, 16},
        {"cup_ocean_champions", "Кубок чемпионов Океании", Ofc, 0, 4, 16},
    };
    return cups;
}

const std::vector<CupDef>& CupsOf(Confederation confederation) {
    static const auto byConfederation = [] {
        std::map<Confederation, std::vector<CupDef>> sorted;
        for (const CupDef& cup : Cups())
            sorted[cup.confederation].push_back(cup);
        return sorted;
    }();
    static const std::vector<CupDef> none;
    const auto found = byConfederation.find(confederation);
    return found == byConfederation.end() ? none : found->second;
}

const CupDef* FindCup(std::string_view cupId) {
    for (const CupDef& cup : Cups())
        if (cup.id == cupId) return &cup;
    return nullptr;
}

std::string BadgeOf(std::string_view cupId) {
    const CupDef* cup = FindCup(cupId);
    if (!cup || cup->confederation == Confederation::Uefa) return L::T("ЕВРОКУБОК");
    return L::ToUpperGame(L::T("Континентальный кубок"));
}

}  // namespace QualificationService
