// How the clubs of a division are doing: their latest results and the runs that these make. A free
// weekend doesn't end a run.
#pragma once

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
    std::unordered_map<std::string_view, ClubRuns> clubs;
};
