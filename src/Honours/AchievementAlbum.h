// The album as a player leafs through it: points, levels, and the order of its cards.
#pragma once

#include <vector>

struct AchievementContext;
struct AchievementDef;
struct GlobalAchievementBook;

namespace AchievementAlbum {

constexpr int PointsPerLevel = 250;

int Points(const std::vector<AchievementDef>& pool, const GlobalAchievementBook& book);
int Level(int points);            // from 1
float LevelProgress(int points);  // to the next one, 0 to 1

// Whether the album itself tells how far it is, without an open career.
bool KnownWithoutCareer(const AchievementDef& achievement);
// How far an achievement has come: in the open career, or without one in the best of all.
int Progress(const AchievementDef& achievement, const GlobalAchievementBook& book,
             const AchievementContext* open);
// What comes next stands first, then what was won, the latest first.
std::vector<const AchievementDef*> Order(const std::vector<AchievementDef>& pool,
                                         const GlobalAchievementBook& book,
                                         const AchievementContext* open);

}  // namespace AchievementAlbum
