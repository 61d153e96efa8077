#include "Core/Plural.h"

#include <fmt/format.h>

#include <cstdlib>
#include <map>

#include "Core/Localization.h"

namespace Plural {

namespace {

std::string_view Slavic(int64_t count, std::string_view one, std::string_view few,
                        std::string_view many) {
    const int64_t lastTwo = std::abs(count % 100);
    if (lastTwo >= 11 && lastTwo <= 14) return many;
    const int64_t last = lastTwo % 10;
    if (last == 1) return one;
    return last >= 2 && last <= 4 ? few : many;
}

std::string_view Translated(int64_t count, const Localization::PluralEntry& forms) {
    if (!forms.few.empty()) return Slavic(count, forms.one, forms.few, forms.other);
    return Localization::CurrentInfo().UsesSingular(count) ? forms.one : forms.other;
}

std::string Counted(int64_t count, std::string_view word) {
    return fmt::format("{} {}", count, word);
}

struct RussianForms {
    std::string_view one, few, many;
};
std::map<std::string_view, RussianForms>& Met() {
    static std::map<std::string_view, RussianForms> met;
    return met;
}

std::string_view WordOf(int64_t count, std::string_view one, std::string_view few,
                        std::string_view many) {
    Met().try_emplace(one, RussianForms{one, few, many});
    const Localization::PluralEntry* forms = Localization::TryPlural(one);
    return forms ? Translated(count, *forms) : Slavic(count, one, few, many);
}

}  // namespace

std::string Of(int64_t count, std::string_view one, std::string_view few, std::string_view many) {
    return Counted(count, WordOf(count, one, few, many));
}

std::string Word(int64_t count, std::string_view one, std::string_view few, std::string_view many) {
    return std::string(WordOf(count, one, few, many));
}

std::vector<std::string_view> SingularsOf(std::string_view russianForm) {
    std::vector<std::string_view> singulars;
    for (const auto& [one, forms] : Met())
        if (russianForm == forms.one || russianForm == forms.few || russianForm == forms.many)
            singulars.push_back(one);
    return singulars;
}
std::optional<std::string> Again(int64_t count, std::string_view russianOne) {
    if (const Localization::PluralEntry* forms = Localization::TryPlural(russianOne))
        return Counted(count, Translated(count, *forms));
    const auto met = Met().find(russianOne);
    if (met == Met().end() || !Localization::IsRussian()) return {};
    const auto& [one, few, many] = met->second;
    return Counted(count, Slavic(count, one, few, many));
}

std::string Matches(int64_t count) {
    return Of(count, "матч", "матча", "матчей");
}
std::string Goals(int64_t count) {
    return Of(count, "гол", "гола", "голов");
}
std::string Assists(int64_t count) {
    return Of(count, "ассист", "ассиста", "ассистов");
}
std::string Seasons(int64_t count) {
    return Of(count, "сезон", "сезона", "сезонов");
}
std::string Weeks(int64_t count) {
    return Of(count, "неделю", "недели", "недель");
}
std::string WeeksAlone(int64_t count) {
    return Of(count, "неделя", "недели", "недель");
}
std::string Points(int64_t count) {
    return Of(count, "очко", "очка", "очков");
}
std::string Sections(int64_t count) {
    return Of(count, "раздел", "раздела", "разделов");
}
std::string Skills(int64_t count) {
    return Of(count, "навык", "навыка", "навыков");
}
std::string People(int64_t count) {
    return Of(count, "человек", "человека", "человек");
}
std::string Tackles(int64_t count) {
    return Of(count, "отбор", "отбора", "отборов");
}
std::string Times(int64_t count) {
    return Of(count, "раз", "раза", "раз");
}
std::string Interceptions(int64_t count) {
    return Of(count, "перехват", "перехвата", "перехватов");
}
std::string Duels(int64_t count) {
    return Of(count, "выигранное единоборство", "выигранных единоборства",
              "выигранных единоборств");
}
std::string Blocks(int64_t count) {
    return Of(count, "блок", "блока", "блоков");
}
std::string KeyPasses(int64_t count) {
    return Of(count, "ключевая передача", "ключевые передачи", "ключевых передач");
}
std::string CleanSheets(int64_t count) {
    return Of(count, "«сухой» матч", "«сухих» матча", "«сухих» матчей");
}
std::string Passes(int64_t count) {
    return Of(count, "голевую передачу", "голевые передачи", "голевых передач");
}
std::string Deals(int64_t count) {
    return Of(count, "дело", "дела", "дел");
}
std::string Steps(int64_t count) {
    return Of(count, "шаг", "шага", "шагов");
}
std::string Records(int64_t count) {
    return Of(count, "запись", "записи", "записей");
}
std::string GoalsIn(int64_t count) {
    return Of(count, "голе", "голах", "голах");
}
std::string Years(int64_t count) {
    return Of(count, "год", "года", "лет");
}
std::string Days(int64_t count) {
    return Of(count, "день", "дня", "дней");
}

std::string Age(int64_t count) {
    return Counted(count, AgeWord(count));
}
std::string AgeWord(int64_t count) {
    const Localization::PluralEntry* forms = Localization::TryPlural("возраст|год");
    if (forms) return std::string(Translated(count, *forms));
    return Plural::Word(count, "год", "года", "лет");
}

void MeetAll() {
    for (const auto count :
         {Matches,   Goals,       Assists, Seasons, Weeks, WeeksAlone, Points,
          Sections,  Skills,      People,  Tackles, Times, Duels,      Blocks,
          KeyPasses, CleanSheets, Passes,  Deals,   Steps, Records,    Interceptions,
          GoalsIn,   Years,       Days,    Age})
        count(1);
    Met().try_emplace("возраст|год", Met().at("год"));
}

}  // namespace Plural
