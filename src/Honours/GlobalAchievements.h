// What stands in the achievement album, and what it adds up to. Whoever changes it is told whether
// anything is new. The file itself is kept by Save/AlbumFile.h.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "Records/Album.h"

struct CareerState;
struct ChallengeDef;
struct PlayerState;
enum class AchievementMetric;

namespace GlobalAchievements {

// ---- Careers ----
std::string UidOf(const PlayerState& player, const CareerState* career);
CareerContribution ContributionOf(const PlayerState& player, const CareerState* career);
bool Contribute(GlobalAchievementBook& book, const CareerContribution& fresh);
int LifetimeValue(const GlobalAchievementBook& book, AchievementMetric metric);

// ---- Achievements ----
bool IsUnlocked(const GlobalAchievementBook& book, std::string_view id);
bool Unlock(GlobalAchievementBook& book, const std::string& id, const std::string& playerName,
            int64_t unixTime);
bool Merge(GlobalAchievementBook& book, const PlayerState& player);  // all that he has unlocked

// ---- Medals of challenges, from 1 ----
constexpr int Gold = 3;
bool MergeChallenge(GlobalAchievementBook& book, const std::string& id, int medal,
                    int64_t unixTime);
int BestMedal(const GlobalAchievementBook& book, std::string_view id);
int MedalCount(const GlobalAchievementBook& book);  // challenges with a medal
int ChallengePoints(const GlobalAchievementBook& book);
bool ChallengeUnlocked(const GlobalAchievementBook& book, const ChallengeDef& challenge);

// ---- An album of another device: true when it held anything new; the earlier day stays ----
bool MergeBook(GlobalAchievementBook& book, const GlobalAchievementBook& other);

}  // namespace GlobalAchievements
