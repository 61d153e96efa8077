#include "UI/Screens/Pages.h"
#include "UI/Screens/Hub/CareerPages.h"

PageList HeroPages() {
    return {
        Plain<CareerPages>("profile", CareerPages::Profile),
    };
}
