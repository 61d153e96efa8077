#include "Hero/CareerCreationRules.h"

#include "Hero/ShirtNumbers.h"
#include "Platform/Text.h"

namespace CareerCreationRules {

static bool IsLetter(char32_t c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}
static bool IsPlain(char32_t c) {
    return IsLetter(c) || c == ' ' || c == '\'' || c == '-';
}

bool IsLatin(std::string_view name) {
    bool letters = false;
    while (!name.empty()) {
        const char32_t c = Text::TakeCharacter(name);
        if (!IsPlain(c)) return false;
        letters |= IsLetter(c);
    }
    return letters;
}

CreationGap FirstGap(std::string_view firstName, std::string_view lastName,
                     std::string_view numberText) {
    const bool noFirst = Text::Trim(firstName).empty(), noLast = Text::Trim(lastName).empty();
    if (noFirst && noLast) return CreationGap::BothNames;
    if (noFirst) return CreationGap::FirstName;
    if (noLast) return CreationGap::LastName;
    if (!IsLatin(firstName)) return CreationGap::FirstNameLatin;
    if (!IsLatin(lastName)) return CreationGap::LastNameLatin;
    return ShirtNumbers::Parse(numberText) ? CreationGap::None : CreationGap::Number;
}

std::string InLatin(std::string_view name) {
    std::string latin;
    while (!name.empty()) {
        const char32_t c = Text::TakeCharacter(name), lower = Text::Lower(c);
        if (IsPlain(c)) {
            Text::Append(latin, c);
            continue;
        }
        const auto letters = Text::LatinOf(lower);
        if (!letters) return {};
        std::string_view rest = name;
        const char32_t next = rest.empty() ? lower : Text::TakeCharacter(rest);
        const bool capitals = next != Text::Lower(next);
        latin += lower == c ? std::string(*letters)
                 : capitals ? Text::Upper(*letters)
                            : Text::UpperFirst(*letters);
    }
    return IsLatin(latin) ? latin : "";
}

std::string WithCapitals(std::string_view name) {
    if (Text::Lower(name) != name) return std::string(name);
    std::string written;
    bool begins = true;
    while (!name.empty()) {
        const char32_t c = Text::TakeCharacter(name);
        Text::Append(written, begins ? Text::Upper(c) : c);
        begins = c == ' ' || c == '-' || c == '\'';
    }
    return written;
}

bool SameName(std::string_view one, std::string_view other) {
    const auto plain = [](std::string_view name) {
        std::string latin = InLatin(name);
        return latin.empty() ? std::string(name) : latin;
    };
    return Text::EqualsIgnoreCase(plain(one), plain(other));
}

bool SameLastName(std::string_view fullName, std::string_view lastName) {
    const std::string_view last = Text::Trim(lastName);
    return !last.empty() && SameName(Text::Surname(fullName), last);
}

}  // namespace CareerCreationRules
