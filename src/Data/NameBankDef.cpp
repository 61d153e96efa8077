#include "Data/NameBankDef.h"

#include <algorithm>

#include "Core/L.h"
#include "Platform/Random.h"
#include "Platform/Text.h"

constexpr int kTriesForFreeName = 8;

// Nobody is called Dean Dean either.
bool NameBankDef::IsReserved(std::string_view first, std::string_view last) const {
    if (Text::EqualsIgnoreCase(first, last)) return true;
    const auto isThis = [&](std::string_view full) {
        return full.size() == first.size() + last.size() + 1 && full[first.size()] == ' ' &&
               Text::EqualsIgnoreCase(full.substr(0, first.size()), first) &&
               Text::EqualsIgnoreCase(full.substr(first.size() + 1), last);
    };
    return std::any_of(reservedFullNames.begin(), reservedFullNames.end(), isThis);
}

std::string NameBankDef::RandomName(Random& random) const {
    if (!IsUsable()) return "Player";
    const std::string& first = random.OneOf(firstNames);
    const std::string* last = &random.OneOf(lastNames);
    for (int tries = 0; tries < kTriesForFreeName && IsReserved(first, *last); ++tries)
        last = &random.OneOf(lastNames);
    return first + " " + *last;
}

std::string NameBankDef::RandomFemale(Random& random) const {
    if (!IsUsable()) return "Player";
    if (femaleFirstNames.empty()) return RandomName(random);
    const std::string& first = random.OneOf(femaleFirstNames);
    return first + " " + random.OneOf(lastNames);
}

std::string NameBankDef::RandomFirst(Random& random) const {
    return IsUsable() ? random.OneOf(firstNames) : "Miro";
}

std::string NameBankDef::RandomFemaleFirst(Random& random) const {
    return femaleFirstNames.empty() ? RandomFirst(random) : random.OneOf(femaleFirstNames);
}

NameDealer::NameDealer(const NameBankDef* bank, Random& random) : bank(bank), random(random) {
    if (!bank) return;
    Reshuffle(firsts, bank->firstNames);
    Reshuffle(lasts, bank->lastNames);
}

void NameDealer::Reshuffle(Deck& deck, const std::vector<std::string>& names) {
    deck = {names, 0};
    random.Shuffle(deck.names);
}

const std::string& NameDealer::Take(Deck& deck, const std::vector<std::string>& names) {
    if (deck.next == deck.names.size()) Reshuffle(deck, names);
    return deck.names[deck.next++];
}

std::string NameDealer::Next() {
    if (firsts.names.empty() || lasts.names.empty()) return L::T("Игрок");
    const std::string first = Take(firsts, bank->firstNames);
    std::string last = Take(lasts, bank->lastNames);
    for (int tries = 0; tries < kTriesForFreeName && bank->IsReserved(first, last); ++tries)
        last = Take(lasts, bank->lastNames);
    return first + " " + last;
}
