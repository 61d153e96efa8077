// The rules of the form in which a hero is made: his names, his number and his foot.
#pragma once

#include <optional>
#include <string>
#include <string_view>

struct PlayerState;
struct PositionDef;
enum class Foot;

// The first thing that is missing or wrong.
enum class CreationGap {
    None,
    FirstName,
    LastName,
    BothNames,
    FirstNameLatin,
    LastNameLatin,
    Number
};

namespace CareerCreationRules {

CreationGap FirstGap(std::string_view firstName, std::string_view lastName,
                     std::string_view numberText);
// Only A to Z, blanks, apostrophes and hyphens, and at least one letter.
bool IsLatin(std::string_view name);
// "Łena" as "Lena"; empty when there is no such form, or nothing to change.
std::string PlainLatin(std::string_view name);

}  // namespace CareerCreationRules

namespace FootService {

Foot DefaultFoot(std::string_view positionId);
// Fills in what a hero from before there were feet and penalties lacks.
void EnsureInitialized(PlayerState& player, const PositionDef* position);

}  // namespace FootService

namespace ShirtNumbers {

constexpr int Min = 1, Max = 99;

int Default(std::string_view positionId);
std::optional<int> Parse(std::string_view text);
int Clamp(int number, std::string_view positionId);

}  // namespace ShirtNumbers
