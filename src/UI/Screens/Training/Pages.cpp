#include "UI/Screens/Pages.h"
#include "UI/Screens/Hub/CareerPages.h"

PageList TrainingPages() {
    return {
        Plain<CareerPages>("training", CareerPages::Training),
    };
}
