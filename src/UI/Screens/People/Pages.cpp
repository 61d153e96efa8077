#include "UI/Screens/Pages.h"
#include "Flow/Deals/Staff.h"
#include "UI/Screens/Hero/ProfilePage.h"
#include "UI/Screens/People/BriefSheet.h"
#include "UI/Screens/People/ComparePage.h"
#include "UI/Screens/People/PersonPage.h"

// He is known and rich: everybody would come.
static void Offer(Career& career) {
    career.hero.reputation = 900;
    career.hero.money = 5'000'000;
    GameFlow::RollAgentRoster(career);
    GameFlow::RollMarketerRoster(career);
    GameFlow::RollTrainerRoster(career);
}
// The first of each trade has.
static void Staff(Career& career) {
    Offer(career);
    for (const PeopleRole role : {PeopleRole::Agent, PeopleRole::Marketer, PeopleRole::Coach})
        GameFlow::Hire(career, role, GameFlow::Candidates(career, role).front().id);
    career.state.agentHiredSeason = career.state.marketerHiredSeason = -1;
}

static PageEntry Somebody(std::string name, PeopleRole role) {
    return {std::move(name), [role](CareerScreen& screen) {
                Staff(*screen.career);
                screen.Open<PersonPage>(role);
            }};
}
static PageEntry Brief(std::string name, PeopleRole role, BriefSheet::Question question) {
    return {std::move(name), [role, question](CareerScreen& screen) {
                Staff(*screen.career);
                screen.Open<PersonPage>(role);
                screen.Open<BriefSheet>(question);
            }};
}
static PageEntry Comparison(std::string name, PeopleRole role, bool hired) {
    return {std::move(name), [role, hired](CareerScreen& screen) {
                Career& career = *screen.career;
                hired ? Staff(career) : Offer(career);
                screen.Open<ComparePage>(role, GameFlow::Candidates(career, role).front().id);
            }};
}

PageList PeoplePages() {
    using enum PeopleRole;
    return {
        {"people",
         [](CareerScreen& screen) {
             GameFlow::RollAgentRoster(*screen.career);
             screen.Open<ProfilePage>(ProfilePage::People);
         }},
        {"people?staff",
         [](CareerScreen& screen) {
             Staff(*screen.career);
             screen.Open<ProfilePage>(ProfilePage::People);
         }},
        Somebody("person", Agent),
        Somebody("person?marketer", Marketer),
        Somebody("person?coach", Coach),
        {"person?dismiss",
         [](CareerScreen& screen) {
             Staff(*screen.career);
             screen.Open<PersonPage>(Agent);
             screen.Open<DismissSheet>(Agent);
         }},
        Comparison("compare", Agent, true),
        Comparison("compare?first", Agent, false),
        Comparison("compare?marketer", Marketer, true),
        Comparison("compare?coach", Coach, true),
        Brief("brief", Agent, BriefSheet::Where),
        Brief("brief?priority", Agent, BriefSheet::Priority),
        Brief("brief?brands", Marketer, BriefSheet::Brands),
    };
}
