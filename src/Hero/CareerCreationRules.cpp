#include "Hero/CareerCreationRules.h"

#include <optional>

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

// How a letter is written with those that every shirt has; none for letters of other alphabets.
static std::optional<std::string_view> LatinOf(char32_t c) {
    struct Row {
        std::u32string_view letters;
        const char* latin;
    };
    static constexpr Row kRows[] = {{U"àáâãäåāăąа", "a"},
                                    {U"б", "b"},
                                    {U"çćĉċč", "c"},
                                    {U"ďđðд", "d"},
                                    {U"èéêëēĕėęěеэє", "e"},
                                    {U"ф", "f"},
                                    {U"ĝğġģгґ", "g"},
                                    {U"ĥħ", "h"},
                                    {U"iìíîïĩīĭįıиі", "i"},  // "i": the small letter of "İ"
                                    {U"ĵ", "j"},
                                    {U"ķк", "k"},
                                    {U"ĺļľŀłл", "l"},
                                    {U"м", "m"},
                                    {U"ñńņňн", "n"},
                                    {U"òóôõöøōŏőо", "o"},
                                    {U"п", "p"},
                                    {U"ŕŗřр", "r"},
                                    {U"śŝşšșс", "s"},
                                    {U"ţťŧțт", "t"},
                                    {U"ùúûüũūŭůűųу", "u"},
                                    {U"в", "v"},
                                    {U"ŵў", "w"},
                                    {U"ýÿŷйы", "y"},
                                    {U"źżžз", "z"},
                                    {U"ß", "ss"},
                                    {U"æ", "ae"},
                                    {U"þ", "th"},
                                    {U"œ", "oe"},
                                    {U"ж", "zh"},
                                    {U"х", "kh"},
                                    {U"ц", "ts"},
                                    {U"ч", "ch"},
                                    {U"ш", "sh"},
                                    {U"щ", "shch"},
                                    {U"ю", "yu"},
                                    {U"я", "ya"},
                                    {U"ё", "yo"},
                                    {U"ї", "yi"},
                                    {U"ъь", ""},
                                    {U"’ʼ", "'"}};
    for (const Row& row : kRows)
        if (row.letters.find(c) != row.letters.npos) return row.latin;
    return {};
}

std::string InLatin(std::string_view name) {
    std::string latin;
    while (!name.empty()) {
        const char32_t c = Text::TakeCharacter(name), lower = Text::Lower(c);
        if (IsPlain(c)) {
            Text::Append(latin, c);
            continue;
        }
        const auto letters = LatinOf(lower);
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

bool SameName(std::string_view one, std::string_view other) {
    const auto plain = [](std::string_view name) {
        std::string latin = InLatin(name);
        return latin.empty() ? std::string(name) : latin;
    };
    return Text::EqualsIgnoreCase(plain(one), plain(other));
}

}  // namespace CareerCreationRules
