// Texts are UTF-8. Letters are Latin, Cyrillic and their accented kin; no locale of the machine is
// ever asked, so every build answers alike.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Text {

// Takes the next character off the front; a broken byte counts as U+FFFD.
char32_t TakeCharacter(std::string_view& text);
void Append(std::string& text, char32_t character);
size_t Length(std::string_view text);  // in characters
std::string First(std::string_view text, size_t characters);

template <class Action>
void ForEachUtf16Unit(std::string_view text, Action action) {
    while (!text.empty()) {
        const char32_t character = TakeCharacter(text);
        if (character < 0x10000) {
            action(static_cast<uint16_t>(character));
        } else {
            action(static_cast<uint16_t>(0xD7C0 + (character >> 10)));
            action(static_cast<uint16_t>(0xDC00 + (character & 0x3FF)));
        }
    }
}

char32_t Lower(char32_t character);
char32_t Upper(char32_t character);
std::string Lower(std::string_view text);
std::string Upper(std::string_view text);
// Turkish has a dotted and a dotless i.
std::string LowerTurkish(std::string_view text);
std::string UpperTurkish(std::string_view text);
std::string UpperFirst(std::string_view text);
std::string LowerFirst(std::string_view text);

char32_t WithoutAccent(char32_t character);  // "ё" is "е", "ç" is "c"
// A small letter as those write it who have only the plain ones: "ç" as "c", "ß" as "ss", "ж" as
// "zh". None for letters of other alphabets.
std::optional<std::string> LatinOf(char32_t small);

bool EqualsIgnoreCase(std::string_view one, std::string_view other);
bool ContainsIgnoreCase(std::string_view text, std::string_view part);
bool ContainsIgnoreCaseAndAccents(std::string_view text, std::string_view part);
// As a reader sorts names: by letter, then by accent, then by case. Negative, zero or positive.
int CompareForReader(std::string_view one, std::string_view other);

std::string_view Trim(std::string_view text);
std::vector<std::string> Split(std::string_view text, char separator);
std::string Join(const std::vector<std::string>& parts, std::string_view separator);
// One more part of such a line; an empty one adds nothing.
void AddPart(std::string& line, std::string_view part, std::string_view separator);
std::string Signed(int value);  // "+5", "−2"
// A person may be known by one of his names alone.
std::string FullName(std::string_view firstName, std::string_view lastName);
std::string Surname(std::string_view fullName);  // all after the first blank
// One paragraph of several sentences, of which some may be empty.
std::string Sentences(std::vector<std::string> sentences);
std::string Replace(std::string_view text, std::string_view part, std::string_view by);

}  // namespace Text
