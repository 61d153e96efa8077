#include "Data/LifeDefs.h"

LifestyleKind LifestyleKinds::Of(LifestyleCategory category) {
    switch (category) {
        case LifestyleCategory::Housing:
        case LifestyleCategory::Car:
            return LifestyleKind::Possession;
        case LifestyleCategory::Personal:
        case LifestyleCategory::Health:
        case LifestyleCategory::Media:
            return LifestyleKind::Staff;
        case LifestyleCategory::Business:
            return LifestyleKind::Portfolio;
        default:
            return LifestyleKind::Path;
    }
}
