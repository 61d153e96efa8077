// The achievement album that outlives every career. It stays empty for now: nothing is recorded.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Platform/Record.h"

struct CareerState;
struct ChallengeDef;
struct PlayerState;
enum class AchievementMetric;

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

namespace GlobalAchievements {

inline GlobalAchievementBook Read() {
    return {};
}
inline void Save(const GlobalAchievementBook&) {}
inline void Record(const PlayerState&, const CareerState*) {}
inline GlobalAchievementBook ImportSavedCareers() {
    return {};
}

inline std::string UidOf(const PlayerState&, const CareerState&) {
    return {};
}
inline CareerContribution ContributionOf(const PlayerState&, const CareerState*) {
    return {};
}
inline bool Contribute(GlobalAchievementBook&, const CareerContribution&) {
    return false;
}
inline int LifetimeValue(const GlobalAchievementBook&, AchievementMetric) {
    return 0;
}
inline bool Unlock(GlobalAchievementBook&, const std::string&, const std::string&, int64_t) {
    return false;
}
inline bool IsUnlocked(const GlobalAchievementBook&, const std::string&) {
    return false;
}

inline bool MergeChallenge(GlobalAchievementBook&, const std::string&, int, int64_t) {
    return false;
}
inline int BestMedal(const GlobalAchievementBook&, const std::string&) {
    return 0;
}
inline int MedalCount(const GlobalAchievementBook&) {
    return 0;
}
inline int ChallengePoints(const GlobalAchievementBook&) {
    return 0;
}
inline bool ChallengeUnlocked(const GlobalAchievementBook&, const ChallengeDef&) {
    return false;
}
inline std::string Fingerprint(const GlobalAchievementBook&) {
    return {};
}

}  // namespace GlobalAchievements
