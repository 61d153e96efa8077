// What a brand asks of the hero in each year of a deal, and how a year ends.
#pragma once

#include <string>
#include <vector>

struct BrandMarket;
struct PositionDef;
struct SponsorContract;
struct SponsorDef;

namespace SponsorYear {

int Later(int day, int years);  // the same day, years on

int DemandTarget(const SponsorDef& brand, const SponsorContract* deal);  // as first signed: no deal
std::string DemandText(const SponsorDef& brand, const PositionDef* position,
                       const SponsorContract* deal);
std::string ProgressText(const BrandMarket& hero, const SponsorDef& brand,
                         const SponsorContract& deal);

// Years that are over are judged and paid; deals end. The lines of it.
std::vector<std::string> Turn(const BrandMarket& hero, int today);

}  // namespace SponsorYear
