// What the week pays him, and what his way of life costs.
#include "Flow/Week/PassingWeek.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Money.h"
#include "Deals/PeopleResults.h"
#include "Deals/TrainerService.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Flow/Money.h"
#include "Life/LifeContext.h"
#include "Life/LifestyleService.h"
#include "Life/StaffService.h"
#include "Life/WageDelayService.h"

namespace GameFlow {

static int64_t TakeWeekWage(Career& career) {
    const bool waiting = career.state.deferredWeeks > 0;
    const int64_t wage = WageDelayService::WeekWage(career.state);
    if (waiting && career.state.deferredWeeks == 0)
        career.Tell(LineKind::Week,
                    L::T("Клуб вернул задержанную зарплату — вся сумма пришла разом."),
                    LineTone::Money);
    return wage;
}

// His trainer is one of his people: he goes before what the hero lives with.
static bool OnlyHomeIsLeft(const Career& career) {
    const auto& things = career.content.lifestyle;
    return StaffService::HiredCount(career.hero, things) == 0 &&
           std::none_of(things.begin(), things.end(), [&](const LifestyleItemDef& item) {
               return LifestyleService::IsIdle(career.hero, item);
           });
}

// Money has run out: one thing, or somebody who works for him, has to go.
static void GiveSomethingUp(Career& career) {
    PlayerState& hero = career.hero;
    const auto tell = [&](const std::string& text) {
        career.Tell(LineKind::Week, text, LineTone::Bad);
    };
    if (OnlyHomeIsLeft(career))
        if (const std::string trainer = TrainerService::DismissForWage(hero, career.state);
            !trainer.empty())
            return tell(L::F("На зарплаты не хватило: {0}", trainer));
    const LifestyleService::Sale sale = LifestyleService::SellForUpkeep(LifeOf(career));
    if (sale.item && sale.dismissed)
        return tell(L::F("На зарплаты не хватило: «{0}» уходит — платить нечем.",
                         L::T(sale.item->displayName)));
    if (sale.item) {
        const std::string text = L::F("На содержание не хватило: «{0}» пришлось продать за {1}.",
                                      L::T(sale.item->displayName), Money::Format(sale.money));
        std::vector<ReportLine>& lines = career.state.thisWeek.lines;
        lines.insert(
            lines.begin(),
            {.kind = LineKind::Week, .tone = LineTone::Bad, .text = text, .forcedSale = true});
        return;
    }
    const int64_t left = std::max<int64_t>(0, hero.money);
    hero.money -= left;
    tell(
        L::F("На содержание не хватило: ушло всё, что было на счёте — {0}. Продавать нечего, дела "
             "кормят сами себя.",
             Money::Format(left)));
}

static int64_t PayUpkeep(Career& career, int64_t& wageNet) {
    PlayerState& hero = career.hero;
    const int64_t upkeep =
        LifestyleService::WeeklyOutgo(hero, career.content.lifestyle, career.state);
    if (upkeep > hero.money && career.state.deferredWage > 0) {
        wageNet += PayFootball(career, WageDelayService::Release(career.state));
        career.Tell(LineKind::Week,
                    L::T("Клуб нашёл деньги и вернул задержанную зарплату раньше срока."),
                    LineTone::Money);
    }
    if (upkeep < 1) return 0;
    if (hero.money < upkeep) {
        GiveSomethingUp(career);
        return 0;
    }
    hero.money -= upkeep;
    if (const int64_t wage = TrainerService::WeeklyWage(career.state); wage > 0)
        PeopleResults::Record(career.state, PeopleRole::Coach, {.paid = wage});
    return upkeep;
}

void PayForWeek(Career& career, PassingWeek& week) {
    const int64_t brands = PayEndorsement(career, BrandWeekly(career) + week.end.brandBonus);
    const int64_t bonus = TakeBenchPoints(career) + week.end.matchBonus;
    int64_t wage = PayFootball(career, TakeWeekWage(career));
    const int64_t bonuses = PayFootball(career, bonus);
    const int64_t upkeep = PayUpkeep(career, wage);  // it may bring a wage that was held back
    career.Tell(LineKind::Week, WageDelayService::Notice(career.state));
    TellMoney(career, {wage, bonuses, brands, upkeep});
}

}  // namespace GameFlow
