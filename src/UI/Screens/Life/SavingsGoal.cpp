#include "UI/Screens/Life/SavingsGoal.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Flow/Money.h"
#include "Life/LifeContext.h"
#include "Life/SavingsGoalService.h"
#include "UI/Art/LifestyleIllustrations.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Life/LifeDesk.h"

using namespace Parts;

float SavingsGoal::Progress::Share() const {
    return price < 1 ? 0 : static_cast<float>(saved) / static_cast<float>(price);
}
// It is there only when all of it is there.
std::string SavingsGoal::Progress::Percent() const {
    return L::Percent(price < 1 ? 0 : static_cast<int>(saved * 100 / price));
}

std::string SavingsGoal::Progress::Name() const {
    return L::T(chosen ? "Цель" : "Можно накопить");
}

std::optional<SavingsGoal::Progress> SavingsGoal::Of(Career& career) {
    Progress progress;
    if (SavingsGoalService::Active(career.state)) {
        progress = {.title = SavingsGoalService::Title(career.state, career.content.lifestyle),
                    .price = career.state.lifeGoalAmount,
                    .chosen = true};
    } else {
        const auto wish = SavingsGoalService::NextWish(GameFlow::LifeOf(career));
        if (!wish) return {};
        progress = {.title = wish->Title(), .price = wish->price};
    }
    progress.saved = std::clamp<int64_t>(career.hero.money, 0, progress.price);
    return progress;
}

// As much of it stands in the light as he has saved.
static void AddPicture(Element& row, const LifestyleItemDef* item, float share) {
    if (!item || LifestyleIllustrations::CellOf(*item) < 0) return;
    Element& art = row.New("goal__art");
    LifestyleIllustrations::Preview(art, *item);
    art.New("goal__night").Set(Style::Value, Number(1 - share));
}

static std::string WhenNote(Career& career, const SavingsGoal::Progress& goal) {
    const int64_t rest = GameFlow::WeeklySurplus(career);
    const int64_t weeks =
        goal.chosen ? SavingsGoalService::WeeksAtCurrentRate(career.hero, career.state, rest)
                    : SavingsGoalService::WeeksAtCurrentRate(goal.price - goal.saved, rest);
    if (weeks == 0) {
        if (std::string blocker = SavingsGoalService::BlockReason(GameFlow::LifeOf(career));
            !blocker.empty())
            return blocker;
        const LifestyleItemDef* item =
            LifestyleService::Find(career.content.lifestyle, career.state.lifeGoalRef);
        return L::T(item && LifestyleKinds::IsPath(item->category)
                        ? "Хватает. Заняться этим можно в «Личных проектах»."
                        : "Хватает. Купить можно в «Комфорте».");
    }
    if (weeks < 0) return L::T("При нынешнем недельном остатке не накопить.");
    return L::F("Примерно {0}, если недельный остаток сохранится.", Plural::WeeksAlone(weeks));
}

void SavingsGoal::Fill(Element& body, const LifeDesk& desk) {
    Career& career = desk.career;
    const auto goal = Of(career);
    Element& block = body.New("goal");
    block.name = "life-goal";
    if (!goal) {
        SectionHead(block, L::T("Цель"));
        Label(Inset(block), Type::Note,
              L::T("Сейчас копить не на что: всё доступное уже по карману."));
        return;
    }
    const LifeContext life = GameFlow::LifeOf(career);
    const auto wish = SavingsGoalService::NextWish(life);
    Element& row = block.New("goal__row");
    AddPicture(
        row,
        goal->chosen ? LifestyleService::Find(life.pool, career.state.lifeGoalRef) : wish->item,
        goal->Share());
    Element& copy = row.New("goal__copy");
    Label(copy, Type::Label, goal->Name());
    Element& name = Line(copy);
    Label(name, Type::Name, goal->title);
    Label(name, Type::Figure, goal->Percent());
    Bar(copy, goal->Share(), {.ticks = true});
    Label(copy, Type::Note,
          L::F("{0} из {1}", Money::Format(goal->saved), Money::Format(goal->price)));
    Label(copy, Type::Note, WhenNote(career, *goal));
    Element& ways = Inset(block).New("buttons");
    if (goal->chosen)
        Button(ways, L::T("Снять цель"), [desk] {
            SavingsGoalService::Clear(desk.career.state);
            desk.Done();
        }).name = "goal-drop";
    else
        Button(ways, L::T("Копить на это"), [desk, wish] {
            SavingsGoalService::Choose(GameFlow::LifeOf(desk.career), *wish);
            desk.Done();
        }).name = "goal-save";
    Button(ways,
           open           ? L::T("Скрыть")
           : goal->chosen ? L::T("Другая цель")
                          : L::T("Выбрать цель накопления"),
           [this, desk] {
               open = !open;
               desk.go({.tab = LifeTab::Money, .anchor = "life-goal", .unfolds = true});
           });
    if (open) AddChoice(block, desk);
}

void SavingsGoal::AddChoice(Element& body, const LifeDesk& desk) {
    for (const SavingsGoalService::Wish& wish :
         SavingsGoalService::Wishes(GameFlow::LifeOf(desk.career)))
        Row(body, wish.Title(),
            [this, desk, wish] {
                SavingsGoalService::Choose(GameFlow::LifeOf(desk.career), wish);
                open = false;
                desk.Done();
            },
            {.end = Money::Format(wish.price)});
}
