#include "UI/Screens/Hero/Statistics.h"

#include <array>
#include <utility>

#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "Platform/Lists.h"
#include "Press/PressColumnService.h"
#include "UI/Art/SeasonNet.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Page.h"
#include "UI/Screens/World/Deeds.h"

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
    Figure(second, std::to_string(totals.tackles), L::T("Выиграно в обороне"));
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

void HeroStatistics::Fill(Element& body, const Desk& desk) {
    const PlayerState& hero = desk.career.hero;
    const bool noSeason = hero.retired && hero.seasonTotals.matches == 0;
    const bool all =
        noSeason || wholeCareer.value_or(hero.seasonTotals.matches == 0 && hero.totals.matches > 0);
    if (noSeason)
        SectionHead(body, L::T("Статистика"));
    else
        SwitchRow(body, L::T("Статистика"), {L::T("Этот сезон"), L::T("Вся карьера")}, all,
                  [this, desk](int chosen) {
                      wholeCareer = chosen == 1;
                      desk.Refill();
                  });
    if (all) {
        AddCareer(body, hero.totals);
        Label(Inset(body), Type::Note,
              L::T("Все матчи: клуб и сборная") + " · " + Minutes(hero.totals));
        return;
    }
    AddDeeds(body, desk);
    SectionHead(
        body, L::F("Сезон {0} · чемпионат", SeasonService::SeasonLabel(desk.career.state.season)));
    AddLeague(body, hero.seasonTotals);
    // Before the first match the net has said so.
    if (hero.seasonTotals.matches > 0) Label(Inset(body), Type::Note, Minutes(hero.seasonTotals));
}

bool HeroStatistics::StepBack() {
    return std::exchange(scope, {}).has_value();
}

namespace {

using Scope = std::optional<StatScope>;

constexpr std::array kScopes = {StatScope::League, StatScope::Cup, StatScope::Continental,
                                StatScope::National};

// What his position is known for, in the net.
void AddCatch(Element& body, const Career& career, StatKind kind, Scope scope) {
    std::vector<SeasonNet::Ball> balls;
    for (const StatScope one : kScopes)
        balls.insert(balls.end(), static_cast<size_t>(DeedsIn(career, one).Get(kind)),
                     {one, !scope || scope == one});
    if (balls.size() > SeasonNet::Most) balls.resize(SeasonNet::Most);
    Element& host = body.New("catch");
    host.New<SeasonNet>(std::move(balls));
    const StatRow deeds = DeedsIn(career, scope);
    Figure(host, std::to_string(deeds.Get(kind)),
           scope || deeds.matches > 0 ? StatName(kind) + " · " + Plural::Matches(deeds.matches)
                                      : std::string(L::T("Первый матч ещё впереди")),
           FigureSize::Poster);
}

void AddScope(Element& scopes, const Career& career, StatKind kind, Scope scope, bool on,
              const Tap& choose) {
    Element& cell = scopes.NewButton(on ? "balls__cell balls__cell--on" : "balls__cell");
    cell.name = "stat-scope-" + std::to_string(scope ? static_cast<int>(*scope) : -1);
    cell.SetRole("radio");
    cell.SetChosen(on);
    Element& count = cell.New("balls__count");
    if (scope) count.New<BallArt>(BallColour(*scope));
    Label(count, Type::Head, std::to_string(DeedsIn(career, scope).Get(kind)));
    Label(cell, Type::Note, ScopeName(career, career.state.clubId, scope));
    cell.OnClick(choose);
}

}  // namespace

// What he did in all his matches, for club and country.
void HeroStatistics::AddDeeds(Element& body, const Desk& desk) {
    const Career& career = desk.career;
    const std::vector<StatKind> topics = PressColumnService::Topics(career.hero.positionId);
    const StatKind first = topics.front();
    AddCatch(body, career, first, scope);
    Element& scopes = body.New("balls");
    const auto add = [&](Scope one) {
        AddScope(scopes, career, first, one, one == scope, [this, one, desk] {
            scope = one;
            desk.Refill();
        });
    };
    add({});
    for (const StatScope one : kScopes)
        add(one);

    const StatRow deeds = DeedsIn(career, scope);
    std::vector<StatKind> next(topics.begin() + 1, topics.end());
    for (const StatKind kind : {StatKind::Goals, StatKind::Assists, StatKind::KeyPasses})
        if (next.size() < 3 && !Contains(topics, kind) && !Contains(next, kind))
            next.push_back(kind);
    Element& figures = Figures(body);
    for (const StatKind kind : next)
        Figure(figures, std::to_string(deeds.Get(kind)), StatName(kind), FigureSize::Big);

    Foldout& others = Fold(body, L::T("Подробнее"));
    others.KeepIn(deedsOpen);
    for (int i = 0; i < static_cast<int>(StatKind::CleanSheets); ++i) {
        const auto kind = static_cast<StatKind>(i);
        if (kind != first && !Contains(next, kind))
            Fact(others.Content(), StatName(kind), std::to_string(deeds.Get(kind)),
                 {.tone = deeds.Get(kind) > 0 ? Tone::Plain : Tone::Quiet});
    }
}
