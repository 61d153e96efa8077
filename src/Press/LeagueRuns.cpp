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
    std::vector<const Fixture*> played;
    played.reserve(division.fixtures.size());
    for (const Fixture& fixture : division.fixtures)
        if (fixture.played) played.push_back(&fixture);
    const auto earlier = [](const Fixture* a, const Fixture* b) { return a->round < b->round; };
    if (!std::is_sorted(played.begin(), played.end(), earlier))
        std::stable_sort(played.begin(), played.end(), earlier);
    struct Own {
        ClubRuns* runs;
        OpenRuns open;
    };
    std::unordered_map<std::string_view, Own> own;
    for (const std::string& club : division.clubIds)
        own.try_emplace(club, Own{&clubs[club], {}});
    size_t running = own.size();
    for (size_t i = played.size(); i-- > 0 && running > 0;)
        for (const std::string_view club :
             {std::string_view(played[i]->homeId), std::string_view(played[i]->awayId)}) {
            const auto found = own.find(club);
            if (found == own.end() || !found->second.open.Any()) continue;
            Follow(*found->second.runs, found->second.open, *played[i], club);
            running -= !found->second.open.Any();
        }
}

const ClubRuns& LeagueRuns::Of(std::string_view clubId) const {
    static const ClubRuns none;
    const auto found = clubs.find(clubId);
    return found == clubs.end() ? none : found->second;
}
