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

// A club's runs are followed back in time until the last of them breaks.
static ClubRuns RunsOf(const std::string& club, const std::vector<const Fixture*>& latestFirst) {
    ClubRuns runs;
    int latest = 0;  // how it ended
    bool wins = true, unbeaten = true, winless = true, alike = true;
    for (const Fixture* match : latestFirst) {
        if (!match->Involves(club)) continue;
        const int outcome = match->Of(club).Outcome();
        if (!runs.latest) {
            runs.latest = match;
            latest = outcome;
        }
        runs.wins += wins = wins && outcome > 0;
        runs.unbeaten += unbeaten = unbeaten && outcome >= 0;
        runs.winless += winless = winless && outcome <= 0;
        runs.alike += alike = alike && outcome == latest;
        if (!unbeaten && !winless) break;  // the others are parts of these
    }
    return runs;
}

LeagueRuns::LeagueRuns(const LeagueState& division) {
    const std::vector<const Fixture*> matches = LatestFirst(division);
    for (const std::string& club : division.clubIds)
        clubs.emplace(club, RunsOf(club, matches));
}

const ClubRuns& LeagueRuns::Of(std::string_view clubId) const {
    static const ClubRuns none;
    const auto found = clubs.find(clubId);
    return found == clubs.end() ? none : found->second;
}
