// What the people whom the hero pays have brought him, season by season.
#pragma once

#include <cstdint>

struct BalanceConfig;
struct CareerState;
struct CountryDef;
struct PeopleSeasonResult;
enum class PeopleRole;

namespace PeopleResults {

struct Work {
    int contacts = 0, offers = 0, deals = 0;
    int64_t paid = 0, netIncome = 0, trainingXp = 0;
};
// Nobody is credited when nobody fills the role.
void Record(CareerState& career, PeopleRole role, const Work& work);
const PeopleSeasonResult* Read(const CareerState& career, PeopleRole role);  // of this season
struct Shown {
    const PeopleSeasonResult* result = nullptr;
    bool previous = false;  // this season has none yet
};
Shown ReadForDisplay(const CareerState& career, PeopleRole role);
// What of an endorsement payment is left after the marketer and the tax; booked for the marketer.
int64_t Endorsement(int64_t gross, const CountryDef* country, const BalanceConfig& config,
                    CareerState& career);

}  // namespace PeopleResults
