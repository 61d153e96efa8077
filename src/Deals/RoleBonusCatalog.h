// The bonuses that a contract can hold: which belong to a position, how often one is earned there,
// and what it is worth beside the wage.
#pragma once

#include <span>
#include <string_view>

enum class BonusKind;

namespace RoleBonusCatalog {

BonusKind Main(std::string_view positionId);                   // every contract has it
std::span<const BonusKind> Pool(std::string_view positionId);  // and some of these
int DefaultThreshold(BonusKind kind);                          // of a rating in tenths
float Rate(std::string_view positionId, BonusKind kind);       // times a match
float AmountShare(BonusKind kind);                             // of the weekly wage
float GoalShare(std::string_view positionId, bool fromPool);   // of a goal

// For what the team does in a match, for what a season brings, and a higher wage from then on: the
// club takes what they are worth out of the wage.
bool IsTeam(BonusKind kind);
bool IsSeason(BonusKind kind);
bool IsRaise(BonusKind kind);
bool IsWageFunded(BonusKind kind);

}  // namespace RoleBonusCatalog
