// The shirts that a country is known by.
#pragma once

#include <optional>
#include <string_view>

#include "Data/ClubIdentity.h"

// None for a country without a famous one: its look is derived as a club's is.
std::optional<ClubIdentity> ResolveNationalKit(std::string_view countryId);
