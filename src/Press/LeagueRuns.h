// How the clubs of a division are doing: their latest results and the runs that these make. A free
// weekend doesn't end a run.
#pragma once

#include <functional>
#include <string_view>
#include <unordered_map>

struct Fixture;
struct LeagueState;

struct ClubRuns {
    const Fixture* latest = nullptr;
    int wins = 0, unbeaten = 0, winless = 0;
    int alike = 0;  // matches that ended like the latest
};

// Good for as long as the division stays as it is.
class LeagueRuns {
public:
    explicit LeagueRuns(const LeagueState& division);
    const ClubRuns& Of(std::string_view clubId) const;

private:
    // A run is followed back in time until it breaks.
    struct Followed {
        ClubRuns runs;
        int latest = 0;  // how it ended
        bool wins = true, unbeaten = true, winless = true, alike = true;
        bool Any() const { return wins || unbeaten || winless || alike; }
        void GoBack(const Fixture& match, int outcome);
    };
    // With the standard hash a map as small as a league compares its keys one by one.
    struct Hash {
        size_t operator()(std::string_view id) const { return std::hash<std::string_view>()(id); }
    };
    std::unordered_map<std::string_view, Followed, Hash> clubs;
};
