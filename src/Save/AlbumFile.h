// The file of the achievement album. It is read once and then kept in memory;
// Honours/GlobalAchievements.h says what is in it.
#pragma once

#include <string>

struct CareerState;
struct GlobalAchievementBook;
struct PlayerState;

namespace GlobalAchievements {

std::string Path();
GlobalAchievementBook& Read();  // whoever changes it saves it
void Save();                    // nothing is written when nothing is new
// After each save of a career: what it has won and what it adds to a lifetime. Its file needs no
// reading then.
void Record(const PlayerState& player, const CareerState& career, const std::string& path = {});
// Takes in the careers of all slots: those that were played before there was an album, or on
// another device. Each version of a save is read once.
GlobalAchievementBook& ImportSavedCareers();
bool KnowsSavedCareers();  // there is nothing to take in
void Forget();             // the file is gone

}  // namespace GlobalAchievements
