#include "UI/Screens/Pages.h"
#include "UI/Screens/Club/TrustPage.h"
#include "UI/Screens/Hub/CareerPages.h"

PageList ClubPages() {
    return {
        Plain<CareerPages>("club", CareerPages::Club),
        Plain<TrustPage>("trust"),
    };
}
