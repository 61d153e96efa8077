#include "UI/Screens/Life/Staff.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Money.h"
#include "Flow/Career.h"
#include "Life/LifeChronicle.h"
#include "Life/StaffService.h"
#include "Platform/Text.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Confirmation.h"
#include "UI/Screens/Life/Costs.h"
#include "UI/Screens/Life/LifeDesk.h"

using namespace Parts;

// Nobody is hired here: only chance brings him back.
static void AskToPart(const LifeDesk& desk, const LifestyleItemDef& person) {
    const std::string ends =
        L::F("Помощь и зарплата {0} закончатся сразу.", Money::PerWeek(person.weeklyUpkeep));
    const auto part = [desk, &person] {
        StaffService::Dismiss(desk.career.hero, person, LifeChronicle::Now(desk.career.state),
                              false);
        desk.Done();
    };
    desk.screen.Open<Confirmation>(
        Confirmation::Question{.title = L::T(person.displayName),
                               .text = Text::Sentences({L::T(person.description), ends}),
                               .verb = L::T("Завершить работу"),
                               .answer = part,
                               .danger = true,
                               .cancel = L::T("Продолжить работу")});
}

void AddStaff(Element& body, const LifeDesk& desk) {
    const Career& career = desk.career;
    const auto staff = StaffService::Everybody(career.hero, career.content.lifestyle);
    if (staff.empty()) return;
    // Whoever has come keeps his place when the hero's name fades.
    const int count = static_cast<int>(staff.size());
    SectionHead(body, L::T("Твои люди"),
                {.note = L::F("{0} из {1} мест", count,
                              std::max(count, StaffService::Places(career.hero)))});
    for (const LifestyleItemDef* person : staff)
        Row(body, L::T(person->displayName), [desk, person] { AskToPart(desk, *person); },
            {.state = EffectsOf(career, *person),
             .end = Money::PerWeek(person->weeklyUpkeep),
             .leads = true})
            .name = "staff-" + person->id;
}
