// A count with its noun in the right number: "1 матч", "3 матча", "5 matches".
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Plural {

// The forms are literals: they are kept for `Again`.
std::string Of(int64_t count, std::string_view one, std::string_view few, std::string_view many);
// The word alone.
std::string Word(int64_t count, std::string_view one, std::string_view few, std::string_view many);

// In Russian the forms of a word are known once it has been counted; `MeetAll` counts all that
// stand below. `Again` counts by them, and has nothing for a word that it has never met.
void MeetAll();
std::vector<std::string_view> SingularsOf(std::string_view russianForm);
std::optional<std::string> Again(int64_t count, std::string_view russianOne);

std::string Matches(int64_t count);
std::string Goals(int64_t count);
std::string Assists(int64_t count);
std::string Seasons(int64_t count);
std::string Weeks(int64_t count);       // accusative: "на 1 неделю"
std::string WeeksAlone(int64_t count);  // nominative: "1 неделя"
std::string Points(int64_t count);
std::string Sections(int64_t count);
std::string Skills(int64_t count);
std::string People(int64_t count);
std::string Tackles(int64_t count);
std::string Times(int64_t count);  // "3 раза"
std::string Interceptions(int64_t count);
std::string Duels(int64_t count);
std::string Blocks(int64_t count);
std::string KeyPasses(int64_t count);
std::string CleanSheets(int64_t count);
std::string Passes(int64_t count);  // accusative: "отдал 1 голевую передачу"
std::string Deals(int64_t count);
std::string Steps(int64_t count);
std::string Records(int64_t count);
std::string GoalsIn(int64_t count);  // "участвовал в 2 голах"
std::string Years(int64_t count);
std::string Days(int64_t count);
// Years of someone's age, which some languages count with another word.
std::string Age(int64_t count);
std::string AgeWord(int64_t count);  // alone, for where the number stands apart

}  // namespace Plural
