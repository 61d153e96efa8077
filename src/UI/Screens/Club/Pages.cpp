#include "UI/Screens/Pages.h"
#include "UI/Screens/Club/TrustPage.h"
#include "UI/Screens/Hub/CareerPages.h"

PageList ClubPages() {
    return {
        Plain<CareerPages>("club", CareerPages::Club),
        Plain<TrustPage>("trust"),
        {"trust?captain",
         [](CareerScreen& screen) {
             screen.career->state.captain = true;
             screen.Open<TrustPage>();
         }},
    };
}
