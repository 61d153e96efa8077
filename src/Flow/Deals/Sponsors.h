// Brands that come to the hero, and what he answers.
#pragma once

#include <string>

#include "Records/Report.h"

struct BrandMarket;
struct Career;

namespace GameFlow {

BrandMarket BrandsOf(Career& career);

// ---- A week ----
ReportLines SponsorWeek(Career& career, int today);  // what deals bring and end
void RollSponsorRenewal(Career& career);
void RollSponsor(Career& career);

// ---- The decision that waits: a new deal, or an old one that could go on ----
// Of a third brand that the whole world knows, one of the others has to be released.
void SignSponsor(Career& career, const std::string& releasedId = {});
void DeclineSponsor(Career& career);
void DropLostRenewal(Career& career);  // its deal has ended: there is nothing left to decide
bool BreakSponsor(Career& career, const std::string& brandId);  // he pays for it

}  // namespace GameFlow
