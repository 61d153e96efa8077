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

static std::string_view PlainOf(char32_t c) {
    struct Row {
        std::u32string_view letters;
        const char* plain;
    };
    static constexpr Row kRows[] = {
        {U"àáâãäåāăą", "a"}, {U"çćĉċč", "c"}, {U"ďđð", "d"},       {U"èéêëēĕėęě", "e"},
        {U"ĝğġģ", "g"},      {U"ĥħ", "h"},    {U"ìíîïĩīĭįı", "i"}, {U"ķ", "k"},
        {U"ĵ", "j"},         {U"ĺļľŀł", "l"}, {U"ñńņň", "n"},      {U"òóôõöøōŏő", "o"},
        {U"ŕŗř", "r"},       {U"śŝşšș", "s"}, {U"ţťŧț", "t"},      {U"ùúûüũūŭůűų", "u"},
        {U"ŵ", "w"},         {U"ýÿŷ", "y"},   {U"źżž", "z"},       {U"ß", "ss"},
        {U"æ", "ae"},        {U"þ", "th"},    {U"œ", "oe"}};
    for (const Row& row : kRows)
        if (row.letters.find(c) != row.letters.npos) return row.plain;
    return {};
}

std::string PlainLatin(std::string_view name) {
    std::string plain;
    bool replaced = false;
    while (!name.empty()) {
        const char32_t c = Text::TakeCharacter(name), lower = Text::Lower(c);
        if (IsPlain(c)) {
            Text::Append(plain, c);
            continue;
        }
        const std::string_view form = PlainOf(lower);
        if (form.empty()) return {};
        plain += lower == c ? std::string(form) : Text::UpperFirst(form);
        replaced = true;
    }
    return replaced && IsLatin(plain) ? plain : "";
}

}  // namespace CareerCreationRules
