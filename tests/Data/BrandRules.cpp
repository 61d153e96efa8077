// Brands: names that stand in any sentence, and targets that can be reached.
#include "Data/ContentRules.h"

namespace {

struct Bounds {
    int least, most;
};
Bounds TargetsOf(SponsorDemand demand) {
    switch (demand) {
        case SponsorDemand::Goals:
            return {1, 38};
        case SponsorDemand::Matches:
            return {5, 34};
        case SponsorDemand::Rating:
            return {55, 78};
        case SponsorDemand::Contributions:
            return {1, 48};
        case SponsorDemand::Assists:
            return {1, 28};
        case SponsorDemand::Tackles:
            return {1, 80};
        case SponsorDemand::None:
            break;
    }
    return {0, 0};
}

void CheckBrand(const SponsorDef& brand, Problems& problems) {
    const auto wrong = [&](std::string_view what) {
        problems.Add("sponsors", brand.id, "{}", what);
    };
    if (brand.brandName.empty() || brand.brandName.find_first_of("\"«»{") != std::string::npos)
        wrong("brandName is a name without quotes");
    if (brand.description.empty()) wrong("description is missing");
    if (brand.tier < 1 || brand.tier > 4) wrong("tier is 1 to 4");
    if (brand.weeklyFee < 1 || brand.seasons < 1) wrong("weeklyFee and seasons are at least 1");
    const auto [least, most] = TargetsOf(brand.demand);
    if (brand.demandTarget < least || brand.demandTarget > most)
        problems.Add("sponsors", brand.id, "demandTarget is {} to {}", least, most);
    if (brand.scandalous != (brand.fanTrustOnSign < 0))
        wrong("fans mind the scandalous ones, and only those");
}

}  // namespace

void CheckBrands(const Content& content, Problems& problems) {
    CheckIds("sponsors", content.sponsors, problems);
    for (const SponsorDef& brand : content.sponsors)
        CheckBrand(brand, problems);
}
