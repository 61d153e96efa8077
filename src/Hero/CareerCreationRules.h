// The rules of the form in which a hero is made, and which names count as the same.
#pragma once

#include <string>
#include <string_view>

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
// "Łena" as "Lena", "Щукин" as "Schukin"; empty when some letter has no such form.
std::string InLatin(std::string_view name);
// "van basten" as "Van Basten": who typed a capital anywhere has seen to it himself.
std::string WithCapitals(std::string_view name);
// With or without the signs of their country: "Jovanovic" is "Jovanović", too.
bool SameName(std::string_view one, std::string_view other);
// Whether somebody of this full name bears this last name, in any case.
bool SameLastName(std::string_view fullName, std::string_view lastName);

}  // namespace CareerCreationRules
