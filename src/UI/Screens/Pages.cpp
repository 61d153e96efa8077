#include "UI/Screens/Pages.h"

#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Club/ClubPage.h"
#include "UI/Screens/Club/TrustPage.h"
#include "UI/Screens/Deals/ContractCard.h"
#include "UI/Screens/Deals/OffersPage.h"
#include "UI/Screens/Hero/ProfilePage.h"
#include "UI/Screens/Honours/SeasonReportPage.h"
#include "UI/Screens/Hub/HubPage.h"
#include "UI/Screens/Life/LifePage.h"
#include "UI/Screens/Tables/CalendarPage.h"
#include "UI/Screens/Tables/TablePage.h"
#include "UI/Screens/Training/TrainingPage.h"

// A page that needs nothing but the career.
template <class T>
static PageEntry Plain(std::string name) {
    return {std::move(name), [](CareerScreen& screen) { screen.Open<T>(); }};
}

static PageEntry Table(std::string name, TablePage::View view) {
    return {std::move(name), [view](CareerScreen& screen) { screen.Open<TablePage>(view); }};
}

const PageList& AllPages() {
    static const PageList pages = {
        Plain<ProfilePage>("profile"),
        Plain<TrainingPage>("training"),
        Plain<HubPage>("match"),
        Plain<ClubPage>("club"),
        Plain<LifePage>("life"),
        Plain<TablePage>("table"),
        Table("table?scorers", TablePage::View::Scorers),
        Plain<CalendarPage>("calendar"),
        Plain<SeasonReportPage>("season-report"),
        Plain<OffersPage>("offers"),
        Plain<TrustPage>("trust"),
        Plain<ContractPage>("contract"),
    };
    return pages;
}
