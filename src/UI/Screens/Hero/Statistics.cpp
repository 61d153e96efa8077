#include "UI/Screens/Hero/Statistics.h"

#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Flow/Career.h"
#include "Platform/Lists.h"
#include "Press/PressColumnService.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Hero/Deeds.h"

using namespace Parts;

namespace {

std::string PerMatch(float sum, int matches, std::string_view pattern) {
    return matches < 1 ? "—" : L::Num(sum / static_cast<float>(matches), pattern);
}

void AddCareer(Element& body, const CareerTotals& totals) {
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
}

void AddLeague(Element& body, const CareerTotals& totals) {
    Element& figures = Figures(body);
    Figure(figures, std::to_string(totals.matches), L::T("Матчи"), FigureSize::Big);
    Figure(figures, PerMatch(totals.ratingSum, totals.matches, "F1"), L::T("Средний рейтинг"),
           FigureSize::Big);
}

std::string Minutes(const CareerTotals& totals) {
    if (totals.matches == 0) return L::T("Первый матч ещё впереди");
    if (totals.minutes == 0) return L::T("Минуты в старых матчах не записывались");
    return L::F("Минуты на поле: {0:N0}", totals.minutes);
}

}  // namespace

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
    if (all) {
        AddCareer(body, hero.totals);
        Label(Inset(body), Type::Note,
              L::T("Все матчи: клуб и сборная") + " · " + Minutes(hero.totals));
        return;
    }
    AddLeague(body, hero.seasonTotals);
    Label(Inset(body), Type::Note,
          L::F("Сезон {0} · чемпионат", SeasonService::SeasonLabel(career.state.season)) + " · " +
              Minutes(hero.seasonTotals));
    AddDeeds(body, career, turned);
}

// What he did in all his matches: first what his position is known for.
void HeroStatistics::AddDeeds(Element& body, const Career& career,
                              const std::function<void()>& turned) {
    SectionHead(body, L::T("Действия в сезоне"), {.note = L::T("клуб и сборная")});
    Chips(body,
          {ScopeName({}), ScopeName(StatScope::League), ScopeName(StatScope::Cup),
           ScopeName(StatScope::Continental), ScopeName(StatScope::National)},
          scope, [this, turned](int chosen) {
              scope = chosen;
              turned();
          });
    const StatRow deeds = DeedsIn(
        career, scope > 0 ? std::optional(static_cast<StatScope>(scope - 1)) : std::nullopt);
    const std::vector<StatKind> topics = PressColumnService::Topics(career.hero.positionId);
    const auto add = [](Element& list, const std::string& name, int count) {
        Fact(list, name, std::to_string(count), {.tone = count > 0 ? Tone::Plain : Tone::Quiet});
    };
    add(body, L::T("Матчи"), deeds.matches);
    for (const StatKind kind : topics)
        add(body, StatName(kind), deeds.Get(kind));

    Foldout& others = Fold(body, L::T("Подробнее"));
    others.SetOpen(deedsOpen);
    others.OnToggle([this](bool now) { deedsOpen = now; });
    for (int i = 0; i < static_cast<int>(StatKind::CleanSheets); ++i) {
        const auto kind = static_cast<StatKind>(i);
        if (!Contains(topics, kind)) add(others.Content(), StatName(kind), deeds.Get(kind));
    }
}
