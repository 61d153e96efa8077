#include "UI/Screens/Hero/Statistics.h"

#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

static std::string PerMatch(float sum, int matches, std::string_view pattern) {
    return matches < 1 ? "—" : L::Num(sum / static_cast<float>(matches), pattern);
}

void HeroStatistics::Fill(Element& body, const Career& career,
                          const std::function<void()>& turned) {
    const PlayerState& hero = career.hero;
    const bool all =
        wholeCareer.value_or(hero.seasonTotals.matches == 0 && hero.totals.matches > 0);
    SwitchRow(body, L::T("Статистика"), {L::T("Этот сезон"), L::T("Вся карьера")}, all,
              [this, turned](int chosen) {
                  wholeCareer = chosen == 1;
                  turned();
              });

    const CareerTotals& totals = all ? hero.totals : hero.seasonTotals;
    Element& first = Figures(body);
    Figure(first, std::to_string(totals.matches), L::T("Матчи"), FigureSize::Big);
    Figure(first, std::to_string(totals.goals), L::T("Голы"), FigureSize::Big);
    Figure(first, std::to_string(totals.assists), L::T("Передачи"), FigureSize::Big);
    Element& second = Figures(body);
    Figure(second, std::to_string(totals.tackles), L::T("Отборы"));
    Figure(second, PerMatch(totals.ratingSum, totals.matches, "F1"), L::T("Средний рейтинг"));
    Figure(second,
           PerMatch(static_cast<float>(totals.goals + totals.assists), totals.matches, "F2"),
           L::T("Гол+пас за матч"));

    std::string note = L::T("Все матчи: клуб и сборная");
    if (!all) note = L::F("Сезон {0}", SeasonService::SeasonLabel(career.state.season));
    note += " · ";
    note += totals.matches == 0 ? std::string(L::T("Первый матч ещё впереди"))
            : totals.minutes == 0 ? std::string(L::T("Минуты в старых матчах не записывались"))
                                  : L::F("Минуты на поле: {0:N0}", totals.minutes);
    Label(Inset(body), Type::Note, note);
    if (!all && totals.matches > 0) AddDeeds(body, career, turned);
}

// What he did in the moments of his matches, by competition.
void HeroStatistics::AddDeeds(Element& body, const Career& career,
                              const std::function<void()>& turned) {
    Foldout& deeds = Fold(body, L::T("Действия в сезоне"), L::T("клуб и сборная"));
    deeds.SetOpen(deedsOpen);
    deeds.OnToggle([this](bool now) { deedsOpen = now; });
    Element& content = deeds.Content();
    Chips(content,
          {L::T("Все турниры"), L::T("Лига"), L::T("Кубок страны"), L::T("Еврокубок"),
           L::T("Сборная")},
          scope, [this, turned](int chosen) {
              scope = chosen;
              turned();
          });
    StatBook book = career.hero.seasonBook;
    const StatLine line = scope == 0 ? book.Total() : book.Of(static_cast<StatScope>(scope - 1));
    const std::pair<std::string, int> rows[] = {
        {L::T("Матчи"), line.matches},
        {L::T("Голы"), line.goals},
        {L::T("Передачи"), line.assists},
        {L::T("Ключевые передачи"), line.keyPasses},
        {L::T("Отборы"), line.tackles},
        {L::T("Перехваты"), line.interceptions},
        {L::T("Выигранные единоборства"), line.duels},
        {L::T("Блоки"), line.blocks},
    };
    for (const auto& [name, count] : rows)
        Fact(content, name, std::to_string(count), {.tone = count > 0 ? Tone::Plain : Tone::Quiet});
}
