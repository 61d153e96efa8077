// The hero's one free evening a week: whether it is taken, and by what.
#pragma once

#include <string>

struct CareerState;
enum class RelationsLine;

// Saved as a number: add new values at the end.
enum class FreeTimeActivity {
    Rest,
    Parents,
    Home,
    Team,
    Public,
    Project,  // this one and the next fill the evening from their own pages
    Support,
    Event,
    Guests,
    FamilyVisit,
};

namespace FreeTimeService {

bool Used(const CareerState& career);  // this week's evening is taken
// His last evening was theirs, this week or in the one that has just ended.
bool WasWith(const CareerState& career, RelationsLine line);
// Takes it for something that was decided and paid for elsewhere.
void Spend(CareerState& career, FreeTimeActivity activity, std::string result);

bool WithFamily(FreeTimeActivity activity);
RelationsLine LineOf(FreeTimeActivity activity);  // of an evening with them

}  // namespace FreeTimeService
