// What a brand asks of the hero in each year of a deal.
#pragma once

#include <string>

struct PositionDef;
struct SponsorContract;
struct SponsorDef;

namespace SponsorYear {

int DemandTarget(const SponsorDef& brand, const SponsorContract* deal);  // as first signed: no deal
std::string DemandText(const SponsorDef& brand, const PositionDef* position,
                       const SponsorContract* deal);
float RatingTarget(const SponsorDef& brand, const PositionDef* position,
                   const SponsorContract* deal);

}  // namespace SponsorYear
