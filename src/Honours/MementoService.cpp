#include "Honours/MementoService.h"

#include <utility>

#include "Honours/AchievementService.h"
#include "Platform/Lists.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace MementoService {

using enum Memento;
using Metric = AchievementMetric;

static constexpr MementoDef kAll[] = {
    {NationalDebut, "Первая футболка сборной", Metric::NationalCaps},
    {HatTrick, "Мяч первого хет-трика", Metric::BestMatchGoals, 3},
    {FirstTitle, "Медаль чемпиона", Metric::Titles},
    {FirstNationalCup, "Медаль кубка страны", Metric::NationalCups},
    {FirstContinental, "Медаль кубка континента", Metric::ContinentalCups},
    {NinePlusMatch, "Протокол матча на 9+", Metric::BestMatchRating10, 90},
    {MonthAward, "Приз игроку месяца", Metric::MonthlyAwards},
    {TeamOfSeason, "Диплом сборной сезона", Metric::TeamOfSeasonAwards},
    {DefenderAward, "Приз лучшему защитнику", Metric::DefenderAwards},
    {Captaincy, "Капитанская повязка", Metric::Captain},
    {HundredTackles, "Бутсы сотого отбора", Metric::Tackles, 100},
    {HundredMatches, "Футболка сотого матча", Metric::Matches, 100},
    {BallonDor, "Золотой мяч", Metric::BallonDors},
    {NationalCaptaincy, "Повязка сборной", Metric::NationalCaptain},
    {NationalFarewell, "Футболка прощального матча", Metric::NationalFarewell},
};

const MementoDef* Find(Memento id) {
    return FirstOf(kAll, [id](const auto& memento) { return memento.id == id; });
}

bool Has(const PlayerState& player, Memento id) {
    return FirstOf(player.mementos, [id](const MementoState& kept) {
               return kept.id == static_cast<int>(id);
           }) != nullptr;
}

std::vector<Memento> Week(PlayerState& player, const AchievementContext& context) {
    const bool told = std::exchange(player.mementosReady, true);
    std::vector<Memento> earned;
    for (const MementoDef& memento : kAll) {
        if (Has(player, memento.id) ||
            AchievementService::Value(memento.metric, context) < memento.threshold)
            continue;
        player.mementos.push_back({static_cast<int>(memento.id), told ? context.career.season : 0});
        if (told) earned.push_back(memento.id);
    }
    return earned;
}

}  // namespace MementoService
