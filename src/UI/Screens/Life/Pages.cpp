#include "UI/Screens/Pages.h"
#include "UI/Screens/Hub/CareerPages.h"

PageList LifePages() {
    return {
        Plain<CareerPages>("life", CareerPages::Life),
    };
}
