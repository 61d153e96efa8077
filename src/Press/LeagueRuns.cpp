#include "Press/LeagueRuns.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "Records/League.h"

// The played matches, those of the latest round first.
static std::vector<const Fixture*> LatestFirst(const LeagueState& division) {
    const auto roundOf = [](const Fixture& match) {
        return static_cast<size_t>(std::max(0, match.round));
    };
    std::vector<size_t> places;  // at first how many a round has, then where its next one goes
    for (const Fixture& match : division.fixtures) {
        if (!match.played) continue;
        if (roundOf(match) >= places.size()) places.resize(roundOf(match) + 1);
        ++places[roundOf(match)];
    }
    size_t count = 0;
    for (auto round = places.rbegin(); round != places.rend(); ++round)
        count += std::exchange(*round, count);
    std::vector<const Fixture*> matches(count);
    for (const Fixture& match : division.fixtures)
        if (match.played) matches[places[roundOf(match)]++] = &match;
    return matches;
}

void LeagueRuns::Followed::GoBack(const Fixture& match, int outcome) {
    if (!runs.latest) {
        runs.latest = &match;
        latest = outcome;
    }
    runs.wins += wins = wins && outcome > 0;
    runs.unbeaten += unbeaten = unbeaten && outcome >= 0;
    runs.winless += winless = winless && outcome <= 0;
    runs.alike += alike = alike && outcome == latest;
}

LeagueRuns::LeagueRuns(const LeagueState& division) {
    clubs.reserve(division.clubIds.size());
    for (const std::string& club : division.clubIds)
        clubs.try_emplace(club);
    size_t running = clubs.size();
    for (const Fixture* match : LatestFirst(division)) {
        if (running == 0) break;
        for (const std::string* club : {&match->homeId, &match->awayId}) {
            const auto found = clubs.find(*club);
            if (found == clubs.end() || !found->second.Any()) continue;
            found->second.GoBack(*match, match->Of(*club).Outcome());
            running -= !found->second.Any();
        }
    }
}

const ClubRuns& LeagueRuns::Of(std::string_view clubId) const {
    static const ClubRuns none;
    const auto found = clubs.find(clubId);
    return found == clubs.end() ? none : found->second.runs;
}
