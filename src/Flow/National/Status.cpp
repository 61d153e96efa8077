// Answers neutrally: its rules are still to come.
#include "Flow/National/Status.h"

#include "Context/WorldContext.h"

namespace GameFlow {

float NationalStrength(const Career&, const CountryDef* country) {
    return WorldContext::NationalStrength(country);
}
std::string UpdateNationalCoach(Career&) {
    return {};
}
std::string UpdateNationalCallUp(Career&) {
    return {};
}

}  // namespace GameFlow
