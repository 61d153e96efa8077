#include "UI/Screens/Pages.h"
#include "UI/Screens/Tables/CalendarPage.h"
#include "UI/Screens/Tables/TablePage.h"

PageList TablesPages() {
    return {
        Plain<TablePage>("table"),
        Plain<TablePage>("table?scorers", TablePage::View::Scorers),
        Plain<TablePage>("table?cups", TablePage::View::Cups),
        Plain<CalendarPage>("calendar"),
    };
}
