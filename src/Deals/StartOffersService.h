// The offers that a career begins with.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct BalanceConfig;
struct OriginDef;
struct WorldDef;
class Random;

namespace StartOffersService {

struct Offer {
    std::string clubId, clubName, divisionName;
    int divisionIndex = 0;  // 0 for the top
    float clubStrength = 0;
    int64_t wagePerWeek = 0, goalBonus = 0;
    int starterGuaranteeWeeks = 0;
    float divisionShare = 0;  // 0 for its strongest club, 1 for the weakest
    int contractSeasons = 0;
    bool ownClub = false;   // it raised him
    std::string priceLine;  // what he may expect
    bool startsInEleven = false;
};

// Whom the offers are for.
struct Newcomer {
    const OriginDef* origin = nullptr;
    int ovr = 0;
};
// The weakest club first.
std::vector<Offer> Build(const WorldDef& world, const std::string& countryId,
                         const Newcomer& newcomer, const BalanceConfig& config, Random& random);
// Of one club; empty for one that doesn't exist.
Offer Single(const WorldDef& world, const std::string& clubId, const Newcomer& newcomer,
             const BalanceConfig& config);

}  // namespace StartOffersService
