#include "UI/Screens/Life/LifeNews.h"

#include <algorithm>

#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Flow/Money.h"
#include "Life/DepositService.h"
#include "Life/InvestmentOpportunityService.h"
#include "Life/LifeContext.h"
#include "Life/LifeNewsService.h"
#include "Life/LifeProjectService.h"
#include "Life/LifeStoryDirector.h"
#include "Life/LifeStoryService.h"
#include "Platform/Lists.h"
#include "UI/Screens/Life/LifeDesk.h"

namespace LifeNews {

std::string TabName(LifeTab tab) {
    static constexpr const char* kNames[] = {"Сегодня", "Близкие", "Комфорт", "Деньги"};
    return L::T(kNames[static_cast<size_t>(tab)]);
}

std::vector<const LifeProjectDef*> Projects(Career& career) {
    const LifeContext life = GameFlow::LifeOf(career);
    std::vector<const LifeProjectDef*> projects;
    if (const LifeProjectDef* ready = LifeProjectService::Ready(life)) projects.push_back(ready);
    const auto affordable = LifeNewsService::NewlyAffordable(life, LifestyleKind::Path);
    for (const LifeProjectDef& project : life.tales.projects)
        if (FirstOf(affordable, [&](const auto* item) { return item->id == project.itemId; }) &&
            LifeProjectService::Step(life.player, life.career, project) == 0 &&
            LifeProjectService::Unavailable(life, project).empty())
            projects.push_back(&project);
    return projects;
}

static int Stories(const Career& career) {
    const LifeStoryDef* story =
        LifeStoryDirector::Visible(career.hero, career.state, career.content.tales);
    return story && LifeStoryService::BlockReason(career.hero, career.state, *story).empty();
}

static int Ventures(Career& career) {
    const LifeContext life = GameFlow::LifeOf(career);
    InvestmentOpportunityService::Offers(life.player, life.career, life.pool,
                                         GameFlow::WeeklyIncome(career));
    const auto affordable = LifeNewsService::NewlyAffordable(life, LifestyleKind::Portfolio);
    return static_cast<int>(
        std::count_if(affordable.begin(), affordable.end(), [&](const auto* item) {
            const bool offered = InvestmentOpportunityService::IsOffered(life.career, item->id);
            return DepositService::BlockReason(life.player, *item, offered).empty();
        }));
}

int CountOf(Career& career, LifeTab tab) {
    switch (tab) {
        case LifeTab::People:
            return Stories(career) + static_cast<int>(Projects(career).size());
        case LifeTab::Comfort:
            return static_cast<int>(LifeNewsService::NewlyAffordable(GameFlow::LifeOf(career),
                                                                     LifestyleKind::Possession)
                                        .size());
        case LifeTab::Money:
            return Ventures(career);
        case LifeTab::Today:
            break;
    }
    return 0;
}

}  // namespace LifeNews
