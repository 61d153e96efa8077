// The hero's place among his team-mates.
#pragma once

#include <string_view>

namespace SquadService {

// Whether a full name ends in this last name, in any case.
bool SameLastName(std::string_view fullName, std::string_view lastName);

}  // namespace SquadService
