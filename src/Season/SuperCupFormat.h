// The super cup of a country, and its id, by which it is known from other cups.
#pragma once

#include <string>
#include <string_view>

#include "Data/CountryRules.h"

struct CupState;
struct WorldContext;

namespace SuperCupService {

inline constexpr std::string_view Prefix = "scup_";
inline constexpr std::string_view ContinentalId = "scup_uefa";

Format FormatOf(const WorldContext& ctx, const std::string& countryId);

std::string CupId(const std::string& countryId);
bool IsSuperCup(const CupState* cup);
bool IsContinental(const CupState* cup);
bool PlaysExtraTime(const WorldContext& ctx, const CupState& cup);

}  // namespace SuperCupService
