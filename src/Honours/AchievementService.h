// Milestones: how far a career has come with each, and which it has just reached.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

struct AchievementDef;
struct CareerState;
struct GlobalAchievementBook;
struct NationalState;
struct PlayerState;
struct PositionDef;
enum class AchievementMetric;

// The career that is measured.
struct AchievementContext {
    const PlayerState& player;
    const CareerState& career;
    const NationalState& national;
    const PositionDef* position = nullptr;
    std::function<int(std::string_view sponsorId)> sponsorTier = {};
};

namespace AchievementService {

constexpr int WorldBrandTier = 4;

int Value(AchievementMetric metric, const AchievementContext& context);
bool IsUnlocked(const PlayerState& player, const AchievementDef& achievement);

// Gives the hero and the album what is reached by now. Returns what was won for the first time in
// any career; without an album, in his.
std::vector<const AchievementDef*> CollectNew(const std::vector<AchievementDef>& pool,
                                              PlayerState& player,
                                              const AchievementContext& context,
                                              GlobalAchievementBook* book, int64_t unixTime);
std::string Describe(const std::vector<const AchievementDef*>& fresh);  // in a line

}  // namespace AchievementService
