#include "Records/National.h"

#include <algorithm>

bool NationalState::HasTournamentRecord(std::string_view id, int season) const {
    return !id.empty() &&
           std::any_of(tournamentHistory.begin(), tournamentHistory.end(), [&](const auto& record) {
               return record.tournamentId == id && record.season == season;
           });
}
