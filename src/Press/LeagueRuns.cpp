#include "Press/LeagueRuns.h"

#include <algorithm>
#include <vector>

#include "Records/League.h"

// The played matches of each round. Only the last few rounds are looked at, so nothing is sorted.
static std::vector<std::vector<const Fixture*>> ByRound(const LeagueState& division) {
    std::vector<std::vector<const Fixture*>> rounds;
    for (const Fixture& fixture : division.fixtures) {
        const auto round = static_cast<size_t>(std::max(0, fixture.round));
        if (!fixture.played) continue;
        if (round >= rounds.size()) rounds.resize(round + 1);
        rounds[round].push_back(&fixture);
    }
    return rounds;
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
    const auto rounds = ByRound(division);
    for (auto round = rounds.rbegin(); round != rounds.rend() && running > 0; ++round)
        for (const Fixture* match : *round)
            for (const std::string* club : {&match->homeId, &match->awayId}) {
                const auto found = clubs.find(*club);
                if (found == clubs.end() || !found->second.Any()) continue;
                found->second.GoBack(*match, match->Of(*club).Outcome());
                running -= !found->second.Any();
            }
}

const ClubRuns& LeagueRuns::Of(std::string_view clubId) const {
    static const ClubRuns none;
    const auto found = clubs.find(clubId);
    return found == clubs.end() ? none : found->second.runs;
}
