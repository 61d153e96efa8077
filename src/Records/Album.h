// The achievement album: what was won in any career, and what each of them adds to a lifetime.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Platform/Record.h"

// An achievement unlocked in any career.
struct GlobalAchievementEntry {
    std::string id, playerName;
    int64_t unlockedUnixTime = 0;
    RECORD(GlobalAchievementEntry, id, playerName, unlockedUnixTime)
};

// What one career adds to the achievements of a lifetime.
struct CareerContribution {
    std::string careerUid, playerName, originId, positionId;
    std::vector<std::string> countries;
    int matches = 0, goals = 0, titles = 0, ballonDors = 0;
    bool finished = false;
    RECORD(CareerContribution, careerUid, playerName, originId, positionId, countries, matches,
           goals, titles, ballonDors, finished)
};

struct ChallengeMedalEntry {
    std::string id;
    int medal = 0;  // 1 to 3, the best
    int64_t unixTime = 0;
    RECORD(ChallengeMedalEntry, id, medal, unixTime)
};

struct GlobalAchievementBook {
    std::vector<GlobalAchievementEntry> entries;
    std::vector<CareerContribution> careers;
    std::vector<ChallengeMedalEntry> challenges;
    RECORD(GlobalAchievementBook, entries, careers, challenges)
};
