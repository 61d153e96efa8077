#include "UI/Screens/Hero/ProfilePage.h"

#include "Context/LeagueIds.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Flow/Dates.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Honours/PosterPage.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

static std::string When(Career& career) {
    if (career.hero.retired)
        return L::F("Карьера завершена в {0}", Plural::Age(career.hero.ageYears));
    const std::string season = SeasonService::SeasonLabel(career.state.season);
    if (GameFlow::IsOffseason(career)) return L::F("Сезон {0} · межсезонье", season);
    return L::F("Сезон {0} · {1}", season,
                SeasonDate::Of(GameFlow::CalendarDate(career)).ToString());
}

void ProfilePage::Fill(Element& page) {
    Career& career = OpenCareer();
    const Desk desk(*this);
    Element& head = page.New("hero-head");
    Element& when = Label(head, Type::Label, When(career));
    Label(head, Type::Name, Money::Format(career.hero.money));
    Tabs(page, {L::T("Игрок"), L::T("Люди"), L::T("Контракты"), L::T("Карьера")}, tab,
         [this](int chosen) { Show(static_cast<Tab>(chosen)); });

    const std::string name = "profile-" + std::to_string(tab);
    switch (tab) {
        case Player:
            player.Fill(Body(page, name), desk, [this] { Show(Past); });
            break;
        case People:
            AddHelp(when, people.HelpTopic());
            people.Fill(Body(page, name), desk);
            break;
        case Contract:
            AddHelp(when, contracts.HelpTopic());
            contracts.Fill(page, desk);
            break;
        case Past:
            AddHelp(when, "profile.career");
            past.Fill(Body(page, name), desk);
            break;
    }
    if (!career.hero.retired) return;
    Element& ticket = Ticket(page);
    CardAside(ticket, L::T("Поделиться карточкой карьеры"), [this] {
        Screen().Open<PosterPage>();
    }).name = "profile-share";
    Move(ticket, L::T("Начать новую"), [] { LeaveCareer(); }).name = "profile-leave";
}

void ProfilePage::TurnToPeople(PeopleRole role) {
    tab = People;
    people = PeopleTab(role);
}

bool ProfilePage::StepBack() {
    const bool stepped = tab == Player && player.StepBack();
    if (!stepped && OpenCareer().hero.retired) {
        LeaveCareer();
        return true;
    }
    if (tab == Player && !stepped) return false;
    Show(Player);
    return true;
}

void ProfilePage::Show(Tab chosen) {
    tab = chosen;
    Refill();
}
