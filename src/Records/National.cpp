#include "Records/National.h"

#include <algorithm>

#include "Platform/Lists.h"

bool NationalState::HasTournamentRecord(std::string_view id, int season) const {
    return !id.empty() &&
           std::any_of(tournamentHistory.begin(), tournamentHistory.end(), [&](const auto& record) {
               return record.tournamentId == id && record.season == season;
           });
}

const NationalTournamentRecord* NationalState::SummerBefore(int season) const {
    return FirstOf(tournamentHistory, [season](const NationalTournamentRecord& record) {
        return record.season + 1 == season;
    });
}

std::vector<std::string> NationalState::WonTournaments() const {
    std::vector<std::string> won;
    for (const NationalTournamentRecord& record : tournamentHistory)
        if (record.won) won.push_back(record.tournamentId);
    return won;
}
