#include "Press/LeagueRuns.h"

#include <algorithm>

#include "Records/League.h"

int OutcomeFor(const Fixture& fixture, std::string_view clubId) {
    const int difference = fixture.homeGoals - fixture.awayGoals;
    const int own = fixture.homeId == clubId ? difference : -difference;
    return own > 0 ? 1 : own < 0 ? -1 : 0;
}

namespace {

// A run that is followed back in time until it breaks.
struct OpenRuns {
    int latest = 0;
    bool wins = true, unbeaten = true, winless = true, alike = true;
    bool Any() const { return wins || unbeaten || winless || alike; }
};

void Follow(ClubRuns& runs, OpenRuns& open, const Fixture& fixture, std::string_view clubId) {
    const int outcome = OutcomeFor(fixture, clubId);
    if (!runs.latest) {
        runs.latest = &fixture;
        open.latest = outcome;
    }
    runs.wins += open.wins = open.wins && outcome > 0;
    runs.unbeaten += open.unbeaten = open.unbeaten && outcome >= 0;
    runs.winless += open.winless = open.winless && outcome <= 0;
    runs.alike += open.alike = open.alike && outcome == open.latest;
}

}  // namespace

LeagueRuns::LeagueRuns(const LeagueState& division) {
    std::vector<std::vector<const Fixture*>> rounds;
    for (const Fixture& fixture : division.fixtures) {
        if (!fixture.played) continue;
        const auto round = static_cast<size_t>(fixture.round);
        if (rounds.size() <= round) rounds.resize(round + 1);
        rounds[round].push_back(&fixture);
    }
    std::unordered_map<std::string_view, OpenRuns> open;
    for (const std::string& club : division.clubIds) {
        clubs[club];
        open[club];
    }
    size_t running = open.size();
    for (size_t round = rounds.size(); round-- > 0 && running > 0;)
        for (const Fixture* fixture : rounds[round])
            for (const std::string_view club :
                 {std::string_view(fixture->homeId), std::string_view(fixture->awayId)}) {
                OpenRuns& own = open[club];
                if (!own.Any()) continue;
                Follow(clubs[club], own, *fixture, club);
                running -= !own.Any();
            }
}

const ClubRuns& LeagueRuns::Of(std::string_view clubId) const {
    static const ClubRuns none;
    const auto found = clubs.find(clubId);
    return found == clubs.end() ? none : found->second;
}
