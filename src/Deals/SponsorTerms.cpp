#include "Deals/SponsorTerms.h"

#include <algorithm>
#include <cmath>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/LifeDefs.h"
#include "Hero/HeroLevel.h"
#include "Platform/Rounding.h"
#include "Records/Hero.h"

namespace SponsorYear {

using enum SponsorDemand;

struct Limits {
    int least = 1, most = 0;
};
static Limits LimitsOf(SponsorDemand demand) {
    switch (demand) {
        case Goals:
            return {1, 38};
        case Matches:
            return {5, 34};
        case Rating:
            return {55, 78};  // tenths
        case Contributions:
            return {1, 48};
        case Assists:
            return {1, 28};
        case Tackles:
            return {1, 80};
        case None:
            break;
    }
    return {};
}

// Each renewal takes a quarter of the way to the limit.
int DemandTarget(const SponsorDef& brand, const SponsorContract* deal) {
    constexpr float kStep = 0.25f;
    if (!deal || deal->demandSteps == 0) return brand.demandTarget;
    const Limits limits = LimitsOf(brand.demand);
    const auto least = static_cast<float>(limits.least), most = static_cast<float>(limits.most);
    auto target = static_cast<float>(brand.demandTarget);
    for (int step = 0; step < std::abs(deal->demandSteps); ++step)
        target += kStep * (deal->demandSteps > 0 ? std::max(0.0f, most - target)
                                                 : std::min(0.0f, least - target));
    return std::max(static_cast<int>(std::floor(target + 0.5f)),
                    std::min(limits.least, brand.demandTarget));
}

// Ratings count in tenths: who reads that he has what they ask for has it.
float RatingTarget(const SponsorDef& brand, const PositionDef* position,
                   const SponsorContract* deal) {
    return RoundToTenth(
        SquadService::RatingPivot(static_cast<float>(DemandTarget(brand, deal)) / 10, position));
}

std::string DemandText(const SponsorDef& brand, const PositionDef* position,
                       const SponsorContract* deal) {
    const int target = DemandTarget(brand, deal);
    switch (brand.demand) {
        case Rating:
            return L::F("держать средний рейтинг {0:F1}", RatingTarget(brand, position, deal));
        case Goals:
            return L::F("забить {0} за год контракта", Plural::Goals(target));
        case Matches:
            return L::F("сыграть {0} за год контракта", Plural::Matches(target));
        case Contributions:
            return L::F("поучаствовать в {0} за год контракта", Plural::GoalsIn(target));
        case Assists:
            return L::F("отдать {0} за год контракта", Plural::Passes(target));
        case Tackles:
            return L::F("выиграть мяч в обороне {0} за год контракта", Plural::Times(target));
        case None:
            break;
    }
    return L::T("без условий");
}

}  // namespace SponsorYear
