// Whether the hero belongs to the national team: its coach, the call-up, the armband.
#pragma once

#include <string>

struct Career;
struct CountryDef;

namespace GameFlow {

float NationalStrength(const Career& career, const CountryDef* country);
std::string UpdateNationalCoach(Career& career);
std::string UpdateNationalCallUp(Career& career);

}  // namespace GameFlow
