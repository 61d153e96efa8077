#include "UI/Screens/World/Deeds.h"

#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

std::string StatName(StatKind kind) {
    switch (kind) {
        case StatKind::Goals:
            return L::T("Голы");
        case StatKind::Assists:
            return L::T("Передачи");
        case StatKind::KeyPasses:
            return L::T("Ключевые передачи");
        case StatKind::Tackles:
            return L::T("Отборы");
        case StatKind::Interceptions:
            return L::T("Перехваты");
        case StatKind::Duels:
            return L::T("Выигранные единоборства");
        default:
            return L::T("Блоки");
    }
}

std::string ScopeName(const Career& career, const std::string& clubId,
                      std::optional<StatScope> scope) {
    if (!scope) return L::T("Все турниры");
    switch (*scope) {
        case StatScope::League:
            return L::T("Лига");
        case StatScope::Cup:
            return L::T("Кубок страны");
        case StatScope::Continental:
            return career.World().InEurope(clubId) ? L::C("турниры", "Еврокубок")
                                                   : L::T("Континентальный кубок");
        default:
            return L::T("Сборная");
    }
}

// What the scopes tell adds up to what all of them tell.
static StatRow Sum(const Career& career, const StatBook& book, std::optional<StatScope> scope,
                   int ovr) {
    StatRow sum;
    for (size_t one = 0; one < book.lines.size(); ++one) {
        if (scope && static_cast<size_t>(*scope) != one) continue;
        const StatRow row = WorldStatsService::HeroRow(career.data, book.lines[one], ovr);
        sum.matches += row.matches;
        for (size_t kind = 0; kind < sum.values.size(); ++kind)
            sum.values[kind] += row.values[kind];
    }
    return sum;
}

StatRow DeedsIn(const Career& career, std::optional<StatScope> scope) {
    return Sum(career, career.hero.seasonBook, scope, GameFlow::HeroOvr(career));
}

StatRow DeedsIn(const Career& career, const SeasonRecord& season, std::optional<StatScope> scope) {
    return Sum(career, season.book, scope, season.ovr);
}

void AddPastDeeds(Element& parent, const Career& career, const SeasonRecord& season) {
    using enum StatKind;
    if (season.book.Total().matches == 0) return;
    Element& deeds = Fold(parent, L::T("Действия в моментах")).Content();
    for (int one = 0; one < StatBook::Scopes; ++one) {
        const auto scope = static_cast<StatScope>(one);
        const StatRow row = DeedsIn(career, season, scope);
        if (row.matches == 0) continue;
        SectionHead(deeds, ScopeName(career, season.clubId, scope),
                    {.note = Plural::Matches(row.matches)});
        for (const StatKind kind : {KeyPasses, Tackles, Interceptions, Duels, Blocks})
            Fact(deeds, StatName(kind), std::to_string(row.Get(kind)),
                 {.tone = row.Get(kind) > 0 ? Tone::Plain : Tone::Quiet});
    }
}
