#include "Hero/CareerCreationRules.h"

#include <algorithm>
#include <charconv>

#include "Data/PositionDef.h"
#include "Match/PenaltyService.h"
#include "Platform/Text.h"
#include "Records/Hero.h"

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

namespace FootService {

constexpr int kWeakFoot = 2;

Foot DefaultFoot(std::string_view positionId) {
    return positionId == "lw" || positionId == "lb" ? Foot::Left : Foot::Right;
}

void EnsureInitialized(PlayerState& player, const PositionDef* position) {
    if (player.weakFoot < 1) {
        player.preferredFoot = DefaultFoot(position ? position->id : player.positionId);
        player.weakFoot = kWeakFoot;
    }
    if (player.penaltySkill < 1)
        player.penaltySkill = PenaltyService::InitialSkill(player.attributes);
}

}  // namespace FootService

namespace ShirtNumbers {

int Default(std::string_view positionId) {
    static constexpr std::pair<std::string_view, int> kNumbers[] = {
        {"rb", 2}, {"lb", 3}, {"cb", 4}, {"defensive_mid", 6},
        {"rw", 7}, {"cm", 8}, {"st", 9}, {"lw", 11}};
    for (const auto& [id, number] : kNumbers)
        if (id == positionId) return number;
    return 10;
}

std::optional<int> Parse(std::string_view text) {
    text = Text::Trim(text);
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return number >= Min && number <= Max ? std::optional(number) : std::nullopt;
}

int Clamp(int number, std::string_view positionId) {
    return number < Min ? Default(positionId) : std::min(number, Max);
}

}  // namespace ShirtNumbers
