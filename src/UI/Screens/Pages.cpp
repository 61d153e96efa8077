#include "UI/Screens/Pages.h"

#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Club/TrustPage.h"
#include "UI/Screens/Deals/ContractCard.h"
#include "UI/Screens/Deals/OffersPage.h"
#include "UI/Screens/Honours/SeasonReportPage.h"
#include "UI/Screens/Hub/CareerPages.h"
#include "UI/Screens/Tables/CalendarPage.h"
#include "UI/Screens/Tables/TablePage.h"

// A page that needs nothing but the career.
template <class T>
static PageEntry Plain(std::string name) {
    return {std::move(name), [](CareerScreen& screen) { screen.Open<T>(); }};
}

static PageEntry Table(std::string name, TablePage::View view) {
    return {std::move(name), [view](CareerScreen& screen) { screen.Open<TablePage>(view); }};
}

// One of the five main pages, in their frame.
static PageEntry Main(std::string name, CareerPages::Tab tab) {
    return {std::move(name), [tab](CareerScreen& screen) { screen.Open<CareerPages>(tab); }};
}

const PageList& AllPages() {
    static const PageList pages = {
        Main("profile", CareerPages::Profile),
        Main("training", CareerPages::Training),
        Main("match", CareerPages::Match),
        Main("club", CareerPages::Club),
        Main("life", CareerPages::Life),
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
