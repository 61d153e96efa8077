// Who goes to the finals of a national tournament: the best of its qualifying groups, and those who
// win the play-off for what is left.
#pragma once

#include "Season/NationsService.h"

namespace NationalPlaces {

using NationsService::Ids;
using NationsService::Tables;
using NationsService::TournamentDef;

Ids ResolveQualified(const Tables& tables, const WorldContext& ctx, const TournamentDef& def,
                     Random& random);
// All groups are over, and its place can't be enough any more.
bool IsOut(const Tables& tables, const WorldContext& ctx, const TournamentDef& def,
           const CountryDef& country);

}  // namespace NationalPlaces
